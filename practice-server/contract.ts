import { Refusal, type Parameters } from './dialect'
import { readText } from './read'

export interface Asked {
  file: string
  type?: string
  rep_params?: Parameters
}

/** What the server and its clients have agreed on for one SQL file. */
interface Contract {
  /** Few have a second spelling. */
  names: string[]
  types: string[]
  parameters: string[]
  /** As replies spell them, by their names in small letters. */
  columns: Map<string, string>
}

const sizes = 'FSIZE_*'
const stem = (file: string) => file.replace(/\.sql$/i, '').toLowerCase()

const contracts = new Map(
  readText('contract.tsv')
    .trimEnd()
    .split('\n')
    .slice(1)
    .map((row): [string, Contract] => {
      const [names = [], types = [], parameters = [], columns = []] = row
        .split('\t')
        .map((cell) => cell.split(' ').filter(Boolean))
      const spelled = new Map(columns.map((column) => [column.toLowerCase(), column]))
      return [stem(names[0] ?? ''), { names, types, parameters, columns: spelled }]
    }),
)

/** Whatever the case and ending of its name. */
export const contractOf = (file: string) => contracts.get(stem(file))

/** The contract that a request keeps; whoever spells anything otherwise reads what is right. */
export function keptBy({ file, type, rep_params = {} }: Asked): Contract {
  const found = contractOf(file)
  if (!found) throw new Refusal(`服务器没有文件 ${file}`)
  const { names, types, parameters } = found
  if (!names.includes(file)) throw new Refusal(`服务器没有文件 ${file}，只有 ${names.join('、')}`)
  if (!types.includes(String(type))) throw new Refusal(`文件 ${file} 的类型是 ${types.join('、')}，不是 ${type}`)
  const wrong = Object.keys(rep_params).find((name) => !parameters.includes(name))
  if (wrong) throw new Refusal(`文件 ${file} 没有参数 ${wrong}，只有 ${parameters.join('、')}`)
  const empty = Object.keys(rep_params).find((name) => (rep_params[name] as unknown) === null)
  if (empty) throw new Refusal(`文件 ${file} 的参数 ${empty} 没有值，空值写作 NULL`)
  return found
}

/** The names under which a reply has the columns of a result; none for those that it doesn't give. */
export function namesOf({ names, columns }: Contract, found: string[], givesAll: boolean): (string | undefined)[] {
  const hasSizes = columns.has(sizes.toLowerCase())
  const given = new Set(found.map((column) => column.toLowerCase()))
  const missing = [...columns].filter(([column, name]) => name !== sizes && !given.has(column))
  if (missing.length) throw new Error(`${names[0]} gives no ${missing.map(([, name]) => name).join(', ')}`)
  const isKept = (column: string) => givesAll || (hasSizes && column.startsWith('FSIZE_'))
  return found.map((column) => columns.get(column.toLowerCase()) ?? (isKept(column) ? column : undefined))
}
