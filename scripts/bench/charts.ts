import { logIn, openPhone } from '../../tests/phone'

const columns = 1000

/** Both charts of a ranking are drawn with as many columns as they take; the processor is slowed four times. */
export async function benchCharts(): Promise<Record<string, string>> {
  const phone = await openPhone({ width: 360, height: 640 })
  const { page } = phone
  const rows = Array.from({ length: columns }, (_, at) => ({
    FMaterialName: `连帽卫衣${at}`,
    FSaleNum: columns - at,
    FSaleMoneyRatio2: (columns - at) / 5000,
  }))
  await page.route('**/api/db_query*', (route) =>
    route.request().postData()?.includes('Material2SaleRatioRep')
      ? route.fulfill({ json: { __result: 0, main: { rows } } })
      : route.fallback(),
  )
  await logIn(phone)
  await page.waitForLoadState('networkidle')
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const measured = page.evaluate(async () => {
    console.log = () => {}
    const drawn = () => document.querySelectorAll('.charts .chart:has(path[fill="#91CB74"], path[fill="#FC8452"])')
    while (drawn().length < 2) await new Promise(requestAnimationFrame)
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)))
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const replies = entries.filter(({ name }) => name.includes('/api/db_query')).map(({ responseEnd }) => responseEnd)
    return performance.now() - Math.max(...replies)
  })
  await page.getByText('货品销售排行').tap()
  const time = await measured
  await phone.close()
  return { [`from the last reply to two painted charts of ${columns} columns`]: `${Math.round(time)} ms` }
}
