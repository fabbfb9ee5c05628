// The practice company: a garment wholesaler with its own sewing and some cloth trade. Each record carries the initials
// of its name in pinyin, by which clerks search.
export const company = { name: '锦程服饰', fullName: '杭州锦程服饰有限公司', motto: '货真价实，说到做到' }

/** Dictionary entries by kind: code, name, initials. */
export const items: Record<number, string> = {
  50: '01 S S|02 M M|03 L L|04 XL XL|05 XXL XXL|06 均码 JM',
  51: '01 黑色 HS|02 白色 BS|03 大红 DH|04 浅灰 QH|05 藏青 ZQ|06 卡其 KQ|07 粉色 FS|08 墨绿 ML|09 杏色 XS|10 牛仔蓝 NZL',
  52: '01 件 J|02 条 T|03 套 T|04 米 M|05 公斤 GJ|06 个 G|07 码 M',
  53: '01 上装 SZ|02 下装 XZ',
  54: '01 T恤 TX|02 卫衣 WY|03 外套 WT|04 连衣裙 LYQ|05 裤子 KZ|06 半身裙 BSQ|07 梭织 SZ|08 针织 ZZ|09 拉链纽扣 LLNK',
  57: '01 春 C|02 夏 X|03 秋 Q|04 冬 D',
  58: '01 锦程 JC|02 木棉里 MML',
  59: '01 辅料 FL',
  60: '01 女装尺码 NZCM|02 均码 JM',
  67: '01 面料 ML',
  71: '01 A类 AL|02 B类 BL|03 C类 CL',
  72: '01 单件袋装 DJDZ|02 十件一包 SJYB',
  80: '01 货款 HK|02 定金 DJ|03 运费 YF|04 房租 FZ|05 水电费 SDF|06 工资 GZ|07 加工费 JGF',
  100: '01 全棉 QM|02 涤棉 DM',
  101: '01 周雨桐 ZYT|02 沈一鸣 SYM',
}

/** Which small kinds belong to which big kind. */
export const smallKinds: Record<string, string> = {
  上装: 'T恤 卫衣 外套 连衣裙',
  下装: '裤子 半身裙',
  面料: '梭织 针织',
  辅料: '拉链纽扣',
}

/** Fixed types by catalogue. */
export const types: Record<number, Record<number, string>> = {
  101: { 10101: '成品仓', 10102: '面料仓', 10103: '辅料仓' },
  102: { 10201: '正品', 10202: '次品' },
  103: { 10301: '成品客户', 10302: '面料客户' },
  104: { 10401: '面料供应商', 10402: '成品供应商' },
  107: { 10701: '打包客户', 10702: '零售客户' },
  108: { 10801: '总仓', 10802: '门店' },
  110: { 11001: '女装', 11002: '男装', 11003: '中性' },
  121: { 12101: 'A级', 12102: 'B级', 12103: 'C级' },
  201: { 20101: '裁剪车间', 20102: '缝制车间', 20103: '尾段车间' },
  1004: { 100401: '一等品', 100402: '二等品', 100403: '报废' },
  1101: { 110101: '正价', 110102: '特价', 110103: '清仓' },
}

export const staff = '001 王建国 WJG|002 李小丽 LXL|003 陈志强 CZQ|004 赵敏 ZM|005 孙浩 SH|006 周桂芳 ZGF'

export const customers = `
KH0001 杭州丽人服饰 HZLRFS 林丽 13857100001 杭州市上城区四季青服装市场A座1201
KH0002 宁波海曙衣美 NBHSYM 吴海燕 13957400002 宁波市海曙区药行街88号
KH0003 温州金百合 WZJBH 郑百合 13757700003 温州市鹿城区妙果寺服装市场3楼
KH0004 上海七浦晨曦 SHQPCX 顾晨 13817000004 上海市静安区七浦路293号2楼57号
KH0005 苏州绣娘坊 SZXNF 沈秀娟 13862100005 苏州市姑苏区临顿路16号
KH0006 南京新街口佳人 NJXJKJR 徐佳 13951600006 南京市秦淮区中山南路79号
KH0007 合肥白马小芳 HFBMXF 方小芳 13855100007 合肥市瑶海区白马服装城二期B2-118
KH0008 武汉汉正街宏发 WHHZJHF 胡宏发 13971500008 武汉市硚口区汉正街第一大道4楼
KH0009 广州沙河李记 GZSHLJ 李国荣 13902200009 广州市天河区沙河大街南城C108
KH0010 义乌国际商贸城四区阿珍女装批发部（二楼） YWGJSMCSQAZNZPFB 金阿珍 13857900010 义乌市国际商贸城四区二楼12街26588号
`

export const suppliers = `
GY001 柯桥兴隆布行 KQXLBH 周兴隆 13757500001 绍兴市柯桥区轻纺城北区2-108
GY002 绍兴恒达纺织 SXHDFZ 俞恒 13857500002 绍兴市柯桥区群贤路1101号
GY003 海宁经编厂 HNJBC 钱伟 13957300003 海宁市马桥街道经编园区
GY004 浩沙拉链 HSLL 吴浩 13860700004 晋江市深沪镇工业区
GY005 平湖佳美制衣 PHJMZY 陆佳 13857300005 平湖市新埭镇平兴线88号
`

export const factories = `
WX001 余杭巧手制衣 YHQSZY 田巧 13857100011 杭州市余杭区乔司街道
WX002 桐庐新颖服装 TLXYFZ 何新 13857100012 桐庐县横村镇
WX003 萧山红旗加工点 XSHQJGD 洪旗 13857100013 杭州市萧山区新塘街道
`

/** Other organisations: kind, code, name, initials, types. */
export const organisations = `
CK CK01 成品总仓 CPZC 10101 10201 10801
CK CK02 档口仓 DKC 10101 10201 10802
CK CK03 面料仓 MLC 10102 10201 10801
CK CK04 辅料仓 FLC 10103 10201 10801
SCZX SC01 一号车间 YHCJ 20102
SCZX SC02 尾段车间 WDCJ 20103
BM BM01 销售部 XSB
BM BM02 仓储部 CCB
QYGL QY01 浙江 ZJ
QYGL QY02 华东 HD
QYGL QY03 华中华南 HZHN
ECGY EC01 星光印花 XGYH
ECGY EC02 彩云绣花 CYXH
`

export const banks = 'YH0001 中国银行 ZGYH|YH0002 杭州银行 HZYH'

/** Accounts: code, name, initials, number, bank. */
export const accounts = `
ZH0001 现金 XJ - -
ZH0002 中行对公 ZHDG 6222020000001234567 中国银行
ZH0003 杭银对公 HYDG 6214830000007654321 杭州银行
ZH0004 微信收款 WXSK - -
`

/** Goods: code, name, initials, big kind, small kind, colours, wholesale price, cost. */
export const styles = `
A2601 圆领纯棉T恤 YLCMTX 上装 T恤 黑色,白色,浅灰 39 21
A2602 宽松印花T恤 KSYHTX 上装 T恤 白色,粉色,杏色 45 24
A2603 连帽卫衣 LMWY 上装 卫衣 黑色,浅灰,墨绿 89 52
A2605 拼色运动外套 PSYDWT 上装 外套 藏青,大红,黑色 128 75
A2608 短款牛仔外套 DKNZWT 上装 外套 牛仔蓝,黑色,白色 139 82
B2601 碎花连衣裙 SHLYQ 上装 连衣裙 粉色,杏色,墨绿 118 66
B2602 针织修身连衣裙 ZZXSLYQ 上装 连衣裙 黑色,大红,卡其 108 61
B2606 衬衫式连衣裙 CSSLYQ 上装 连衣裙 白色,藏青,卡其 126 70
C2601 高腰直筒裤 GYZTK 下装 裤子 黑色,卡其,藏青 79 43
C2603 弹力小脚裤 TLXJK 下装 裤子 黑色,浅灰,墨绿 69 38
C2605 百褶半身裙 BZBSQ 下装 半身裙 黑色,粉色,杏色 75 41
C2608 牛仔A字裙 NZAZQ 下装 半身裙 牛仔蓝,白色,黑色 85 46
`

/** Goods that the daily trade doesn't touch: remnants, and what is only planned. */
export const rareStyles = `
D2501 真丝吊带衫 ZSDDS 上装 T恤 黑色,杏色 96 55
D2502 羊毛开衫 YMKS 上装 外套 浅灰,卡其 158 92
D2503 加绒卫裤 JRWK 下装 裤子 黑色,浅灰 72 40
D2504 灯芯绒半身裙 DXRBSQ 下装 半身裙 卡其,墨绿 88 49
D2701 轻薄羽绒服 QBYRF 上装 外套 黑色,白色 268 150
`

/** Cloth for sale (105) and what is sewn into the goods (100): kind, code, name, initials, small kind, unit, prices. */
export const materials = `
105 M001 40支精梳棉汗布 40ZJSMHB 针织 公斤 46 38
105 M002 260克毛圈卫衣布 260KMQWYB 针织 公斤 42 34
105 M003 雪纺碎花布 XFSHB 梭织 米 12.5 9.2
105 M004 斜纹纱卡 XWSK 梭织 米 15.8 11.6
105 M005 弹力牛仔布 TLNZB 梭织 米 21 16.5
105 M006 罗马布 LMB 针织 公斤 39 31.5
100 F001 5号尼龙拉链 5HNLLL 拉链纽扣 条 1.2 0.7
100 F002 四眼树脂扣 SYSZK 拉链纽扣 个 0.15 0.08
`

/** System parameters: code, value, name. */
export const parameters = `
10002 2 单价小数位数
10003 2 明细金额小数位数
10004 2 单据金额小数位数
10006 2 换算数量小数位数
10007 2 换算单价小数位数
13201 0 保存后自动审核
13501 1 销售细码金额计算方式
13502 1 采购细码金额计算方式
13602 30 单据日期可提前天数
13605 0 空差计算方式
13610 0 缩水率计算方式
82006 0 发货单只能引入订单
82007 0 审核时检查发货数与订单数
82008 0 审核时检查最高价
82011 0 审核时检查最低价
82013 1 货品单据列表默认日期
82018 0 货品单据列表默认未审核
82019 1 财务单据列表默认日期
82020 0 财务单据列表默认未审核
82021 0 客户总应收默认结欠
`

/** Code rules: id, prefix, whether numbers carry the date, whether base data is numbered by them. */
export const codeRules = `
KHDD KHDD 1|khfhd XSD 1|khthd XTD 1|WPXSD FHD2 1|STH XTH 1|SKD SKD 1|QTYSK QTYS 1|FKD FKD 1|QTYFK QTYF 1|CPDBD DBD 1
WPDBD DBD2 1|CJSCRKD SCRK 1|WPCGRK CGRK2 1|CPSYD SYD 1|CPQC CPQC 1|WPSYD SYD2 1|WPQC QC2 1|XJYHFYD FYD 1|XJYHCCD CCD 1
XJYHCQLR YHQC 1|YSYFCQLR WLQC 1|WDRK WDRK 1|WDFX WDFX 1|SCH FHD3 1|CGRK CGRK 1|CGTHD CGTH 1|BLXSDD BLDD 1|BLCGDD CGD 1
CPCGRK WFSH 1|CPCGTH WFTH 1|WPCGTHD TKD2 1
Ruler CM 0|Color YS 0|Unit DW 0|NIANDU ND 0|JIJIE JJ 0|Pinpai PP 0|CMZLB CMZ 0|Safetyclass AQ 0|XMSD XM 0|Ml ML 0
BZ BZ 0 auto|SJS SJS 0|Client KH 0 auto|YH YH 0 auto|YHZH ZH 0 auto
`

/** Rights of the clerk, by module number. */
export const clerkRights: Record<number, number[]> = {
  12040113: [1, 2, 3, 4, 6],
  12042214: [1, 2, 3, 4, 6],
  12042313: [1],
  11020701: [1],
  11010901: [1],
}
