/*
 * Compares the printer's text commands and the bytes of pictures and QR codes literally, so that a
 * changed space, order of numbers or line end shows up.
 */
import { expect, it } from 'vitest'
import * as cpcl from './cpcl'
import { overwriteImageData, printImage, printQR } from './raster'

it.each([
  [cpcl.CreatCPCLPage(464, 976, 1, 2, 5), '! 5 200 200 976 1\nPAGE-WIDTH 464\nZPROTATE180\n'],
  [cpcl.addCPCLText(40, 200, 8, 0, 3, '合计'), 'T270 8 0 40 200 合计\n'],
  [cpcl.addCPCLBKVText(40, 200, 8, 0, 1, '合计'), 'BKT90 8 0 40 200 合计\n'],
  [cpcl.addCPCLBarCode(10, 20, '128', 50, 1, 2, 3, 'A1'), 'VB 128 2 3 50 10 20 A1\n'],
  [cpcl.addCPCLQRCode(40, 900, 'M', 6, 5, 'abc'), 'B QR 40 900 M 6 U 5\nMA,abc\nENDQR\n'],
  [cpcl.addCPCLLocation(1) + cpcl.addCPCLLocation(0), 'RIGHT\nLEFT\n'],
  [cpcl.addCPCLBACKGROUND(300) + cpcl.addCPCLUNDERLINE(false), 'BACKGROUND 255\nUNDERLINE OFF\n'],
])('writes %j', (command, wanted) => expect(command).toBe(wanted))

it('turns pictures and codes into bytes', () => {
  // Four equal steps make one opaque pixel of red, green, blue and alpha.
  const dot = (grey: number) => [grey, grey, grey, 255]
  const imageData = [180, 181, 0, 255, 255, 255, 255, 0].flatMap(dot)
  // The threshold itself still prints: grey 180 becomes a set bit and 181 doesn't. With the two
  // zeros, the eight pixels give the single byte 10100001.
  const bitmap = overwriteImageData({ width: 8, height: 1, threshold: 180, imageData })
  expect(printImage(bitmap).map((row) => [...row])).toEqual([
    [29, 118, 48, 0, 1, 0, 1, 0, 0b10100001],
    [13, 10],
  ])
  expect([...printQR(Uint8Array.of(1, 2))[0]!]).toEqual([29, 107, 97, 7, 4, 2, 0])
})
