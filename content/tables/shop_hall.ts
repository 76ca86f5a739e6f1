/*
 * Builds the rows of `shop_hall` from three lists of short tuples: halls that stay open, halls of
 * the first week, and halls that come and go. A tuple has a number, two texts and, where needed,
 * extra columns, which `of` mostly makes. `rowsOf` turns a list into rows by laying shared timing
 * columns under the tuple's own extras, and the three results are joined for the export. So the
 * list that holds a hall decides its timing, unless the extras of the hall say otherwise.
 */
import { Functions } from '../../src/config/functions';
import { HallKinds, Halls } from '../../src/config/halls';
import { ALWAYS, BY_DAYS } from '../../src/shop/rules';
import type { ShopHallVo } from '../../src/shop/tables';
import type { Table } from '../data/tables';

// Events and offers by the number of their hall, which is also the number of their shop. Events with the same `s_type`
// take turns in one place; events that the code knows by their own number have none. `calendar.ts` has the days of
// events that don't last.

type Hall = [id: number, name: string, intro: string, more?: Partial<ShopHallVo>];

/**
 * Sets `type` alone, so halls that get these columns have neither `open_day` nor `run_day`.
 */
const NO_END = { type: ALWAYS };
/**
 * Starts on day 1 and runs for 7 days, so day 7 is the last. A change here moves all four halls of
 * `firstWeek` together.
 */
const FIRST_WEEK = { type: BY_DAYS, open_day: 1, run_day: 7 };
/**
 * Makes the columns that tie a hall to a kind and to a function, with 0 for none: `of(0,
 * Functions.climbing)` has a function but no kind, and `of(HallKinds.morningPacks)` has a kind and
 * function 0. The result holds both columns, so it replaces both defaults of `rowsOf`.
 */
const of = (s_type: number, fun = 0): Partial<ShopHallVo> => ({ s_type, function: fun });

/**
 * All of these end with `s_type` 0, so none takes turns with another hall. Moving a hall from here
 * to `turns` takes away its `type`, and its days must then come from the calendar.
 */
const always: Hall[] = [
  [10, '充值', '元宝充值，首次双倍。'],
  [11, '七日登录', '连续七天，天天有礼。'],
  [16, '逐日礼包', '每天一份，天天超值。'],
  [19, '特权卡', '每天领取元宝与道具。'],
  [32, '升级特卖', '每到一个等级，多一份可买。'],
  [63, '神秘特卖', '只来一阵，手快有。'],
  [73, '神秘招募', '每周一位神将登场。'],
  [1024, '特权等级', '提升特权，每日多得。'],
  [1025, '特权商店', '特权等级越高，货物越好。'],
  [1032, '银令特权', '一次开通，长久受用。'],
  [1033, '金令特权', '一次开通，长久受用。'],
  [1034, '玉令特权', '一次开通，长久受用。'],
  [1038, '龙令特权', '一次开通，长久受用。'],
  [1044, '星币', '多买多送，抵现金用。'],
  [1049, '刮刮乐', '刮开卡片，最高十倍。', of(0, Functions.scratchCards)],
  [1050, '挂机特权', '挂机收益更多更久。'],
  [1051, '首充', '首次充值，英雄来投。', of(0, Functions.firstRecharge)],
];

/**
 * These halls take their days from FIRST_WEEK, and their kind and function stay 0. An `open_day`
 * or `run_day` in a fourth element would win over the shared one for that hall alone.
 */
const firstWeek: Hall[] = [
  [14, '开服特卖', '每天都有新货上架。'],
  [57, '开服兑换', '攒下元宝，换心头好。'],
  [58, '成长豪礼', '长大一程，收一份礼。'],
  [60, '开服礼包', '只在第一周，份份超值。'],
];

/**
 * Rows of this list have no `type`, and only hall 72 brings a timing column, `open_day`. Some
 * halls have the same kind: 36 and 120 are `cards`, 37 and 121 are `moreCards`, and 84, 123, 1058,
 * 1059 and 1060 are `festivalBarter`. Such halls share one place, so their days must not overlap.
 * A number must be unique across the three lists, because it also finds the goods. The tuples
 * aren't sorted by number: 1058 to 1060 stand before 1052.
 */
const turns: Hall[] = [
  [12, '特惠礼包', '每日限购，越买越划算。'],
  [13, '七日豪礼', '买一次得七份，没领的寄给你。'],
  [15, '累充豪礼', '累计充值，领取豪礼。'],
  [17, '积分兑换', '做每日任务攒积分，来换礼。'],
  [18, '每日礼包', '一天两份，份份超值。'],
  [21, '幸运宝箱', '每天免费抽一次，抽满次数再得礼。'],
  [22, '神装赠礼', '红装现世，先到先得。'],
  [26, '充值阶梯', '一级一级，越走越高。', of(HallKinds.rechargeSteps, Functions.rechargeSteps)],
  [28, '超值礼包', '买一份，得两份。'],
  [29, '限时兑换', '用元宝买，样样七折。'],
  [30, '限时折扣', '好货打折，手快有。'],
  [33, '南海捕获', '南海四季如夏。挑一位客人，打赢得贝壳。', of(HallKinds.beach, Functions.summer)],
  [34, '海风转盘', '海风一吹，好运就来。', of(HallKinds.beachWheel, Functions.summer)],
  [36, '幸运翻牌', '十张牌，张张有礼。', of(HallKinds.cards, Functions.cards)],
  [37, '幸运双翻', '十张牌，张张有礼。', of(HallKinds.moreCards, Functions.moreCards)],
  [38, '任选特卖', '每份限买一次，吆喝的人不卖。', of(HallKinds.pickedSales, Functions.timedSale)],
  [39, '贝壳兑换', '捕获客人得贝壳，请雷渊来。', of(HallKinds.beachBarter, Functions.summer)],
  [40, '精选礼包', '精挑细选，只此几日。', of(HallKinds.chosenPacks, Functions.timedDiscount)],
  [41, '限时礼包', '限时发售，过期不候。', of(HallKinds.groupPacks, Functions.timedPacks)],
  [47, '限时补给', '行军路上，粮草先行。', of(HallKinds.supplies, Functions.timedSupplies)],
  [48, '每日特惠', '今天这份，明天没有。', of(HallKinds.dailyGifts, Functions.dailyBargain)],
  [50, '累充珍宝', '累计充值，珍宝相赠。', of(HallKinds.rechargeTreasures, Functions.timedTreasures)],
  [53, '驱赶年兽', '做日常得爆竹，赶跑10只，金鳞同行。', of(HallKinds.yearBeast, Functions.yearBeast)],
  [54, '层层登高', '每天登高得福签', of(0, Functions.climbing)],
  [55, '欢乐砸蛋', '每天做五件日常，得五把锤。', of(HallKinds.eggs, Functions.merryEggs)],
  [56, '幸运转盘', '每天免费转一次，转满次数再得礼。', of(HallKinds.luckyWheel, Functions.luckyWheel)],
  [59, '七日特惠', '每天一换，天天实惠。', of(HallKinds.salesByDay, Functions.weekBargain)],
  [61, '惊喜礼包', '打开看看，总有惊喜。', of(HallKinds.surprisePacks, Functions.valuePacks)],
  [62, '精装礼包', '体面好礼，送给自己。', of(HallKinds.finePacks, Functions.chosenPacks)],
  [64, '补给兑换', '缺什么，换什么。', of(HallKinds.supplyBarter, Functions.supplyBargain)],
  [65, '许愿树', '每天做五件日常，得五道符。', of(HallKinds.wishingTree, Functions.wishingTree)],
  [72, '七日连礼', '买一次得七份，没领的寄给你。', { open_day: 12 }],
  [81, '新春转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.newYearWheel, Functions.newYearWheel)],
  [82, '灯会转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.lanternWheel, Functions.lanternWheel)],
  [83, '花会转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.flowerWheel, Functions.flowerWheel)],
  [84, '佳节兑换', '做节日小事得花灯，请酒酿来。', of(HallKinds.festivalBarter, Functions.festivalExchange)],
  [85, '节日任务', '每天做完小事，领花灯换礼。', of(HallKinds.festivalTasks, Functions.festivalTasks)],
  [88, '春日转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.springWheel, Functions.springWheel)],
  [89, '夏日转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.summerWheel, Functions.summerWheel)],
  [90, '秋日转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.autumnWheel, Functions.autumnWheel)],
  [91, '冬日转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.winterWheel, Functions.winterWheel)],
  [92, '三日返利', '买一次，连领三天，没领的寄给你。', of(HallKinds.threeDayRebate, Functions.festivalRebate)],
  [93, '七日返利', '买一次，连领七天，没领的寄给你。', of(HallKinds.sevenDayRebate, Functions.festivalSale)],
  [94, '鸿运返利', '买一次，连领七天，没领的寄给你。', of(HallKinds.tenDayRebate, Functions.festivalPacks)],
  [96, '晨光礼包', '早起的人有礼收。', of(HallKinds.morningPacks)],
  [97, '午后礼包', '歇一歇，收份礼。', of(HallKinds.noonPacks)],
  [98, '神兵礼包', '集齐兵印，神兵到手。', of(HallKinds.nightPacks)],
  [99, '小物兑换', '用小物换大礼。', of(HallKinds.morningBarter)],
  [100, '奇珍兑换', '用小物换大礼。', of(HallKinds.noonBarter)],
  [101, '兵魂兑换', '用小物换大礼。', of(HallKinds.nightBarter)],
  [107, '充值有礼', '充得越多，礼越重。', of(HallKinds.onceForSteps, Functions.festivalPacks)],
  [108, '充值翻倍', '每充一档，再领一份。', of(HallKinds.eachForSteps, Functions.festivalPacks)],
  [110, '玲珑礼包', '小小一份，样样实用。', of(HallKinds.smallPacks, Functions.chosenPacks)],
  [111, '锦绣礼包', '大大一份，样样贵重。', of(HallKinds.largePacks, Functions.chosenPacks)],
  [112, '元夕转盘', '转一次得一份礼，转满次数再得礼。', of(HallKinds.moonWheel, Functions.newYearWheel)],
  [113, '节日小事', '每天做完小事，领花灯换礼。', of(HallKinds.festivalErrands, Functions.festivalTasks)],
  [114, '元宝返利', '元宝每花满一档，领一份礼。', of(HallKinds.goldSpending, Functions.spendingReturns)],
  [115, '消费返利', '元宝每花满一档，领一份礼。', of(HallKinds.goodsSpending, Functions.spendingGifts)],
  [116, '珍品兑换', '用多的材料，换缺的材料。', of(HallKinds.tradeStall, Functions.tradeStall)],
  [117, '奇物兑换', '用多的材料，换缺的材料。', of(HallKinds.tradeShop, Functions.tradeShop)],
  [120, '金运翻牌', '十张牌，张张厚礼。', of(HallKinds.cards, Functions.cards)],
  [121, '金运双翻', '十张牌，张张厚礼。', of(HallKinds.moreCards, Functions.moreCards)],
  [123, '节日珍礼', '做节日小事得花灯，请绯月来。', of(HallKinds.festivalBarter, Functions.festivalExchange)],
  [1011, '每满有礼', '每充满一档，领一份礼。', of(Halls.fullSteps, Functions.stepReturns)],
  [1012, '单日充值', '今天充，今天领。', of(Halls.rechargeOfDay, Functions.dailyReturns)],
  [1013, '累充大礼', '充值攒到数目，就能领礼。', of(Halls.rechargeOfDays, Functions.totalReturns)],
  [1014, '灵宠转盘', '转出灵宠的吃食，转得多还能上榜。', of(Halls.petWheel)],
  [1015, '神兵转盘', '转出神兵的材料，转得多还能上榜。', of(Halls.weaponWheel)],
  [1018, '招募有礼', '招贤纳士，礼上加礼。', of(Halls.recruiting, Functions.recruitingGifts)],
  [1019, '充值奖励', '充得越多，礼越重。', of(Halls.rechargeGifts)],
  [1020, '等级豪礼', '每升五级，领一份。'],
  [1021, '充值豪礼', '充得越多，礼越重。'],
  [1022, '元宝特惠', '买完一份，还有一份。'],
  [1023, '神装礼包', '红装现世，先到先得。'],
  [1026, '无限礼包', '领完一份，还有一份。', of(0, Functions.endlessGifts)],
  [1027, '无限特购', '买完一份，还有一份。', of(0, Functions.endlessBargains)],
  [1030, '每日一将', '今天登台的，是哪一位？', of(0, Functions.heroOfDay)],
  [1031, '一元好物', '每天一样，只要一元。', of(0, Functions.heroBargains)],
  [1035, '在线奖励', '坐一坐，礼就到。', of(Halls.staying)],
  [1036, '充值返礼', '充得越多，礼越重。', of(Halls.stayingRecharge)],
  [1039, '青龙礼包', '限时发售，过期不候。', of(Halls.beastPacks[0], Functions.springPacks)],
  [1040, '白虎礼包', '限时发售，过期不候。', of(Halls.beastPacks[1], Functions.summerPacks)],
  [1041, '朱雀礼包', '限时发售，过期不候。', of(Halls.beastPacks[2], Functions.autumnPacks)],
  [1042, '玄武礼包', '限时发售，过期不候。', of(Halls.beastPacks[3], Functions.winterPacks)],
  [1043, '麒麟礼包', '限时发售，过期不候。', of(Halls.beastPacks[4], Functions.yearEndPacks)],
  [1045, '折扣礼包', '开服第四天起，免费领取。', of(0, Functions.discountPacks)],
  [1046, '星币双倍', '多买多送，抵现金用。', of(0, Functions.discountRecharge)],
  [1058, '灯会兑换', '做节日小事得花灯，请子夜来。', of(HallKinds.festivalBarter, Functions.festivalExchange)],
  [1059, '元夕兑换', '做节日小事得花灯，请曜华来。', of(HallKinds.festivalBarter, Functions.festivalExchange)],
  [1060, '花会兑换', '做节日小事得花灯，请蝶火来。', of(HallKinds.festivalBarter, Functions.festivalExchange)],
  [1052, '组合包', '成组更划算。'],
  [1053, '日用小店', '天天用得上。'],
  [1054, '英雄小店', '英雄喜欢的都在。'],
  [1055, '装备小店', '披挂一新。'],
  [1056, '灵宠小店', '灵宠也要过节。'],
  [1057, '奇珍小店', '只卖稀罕物。'],
];

/**
 * Later spreads win, so the order matters: first the zeros, then `when`, then the tuple's own
 * `more`. Hall 1049 starts with function 0, gets its `type` from NO_END and ends with
 * `Functions.scratchCards`. Hall 72 gets nothing from `when` and ends with kind 0, function 0 and
 * `open_day` 12. A tuple without a fourth element works too, as spreading undefined adds nothing.
 */
const rowsOf = (halls: Hall[], when: Partial<ShopHallVo> = {}) =>
  halls.map(([id, name, intro, more]) => ({ id, s_type: 0, function: 0, name, intro, ...when, ...more }));

/**
 * The call for `turns` passes no timing columns and relies on the empty default of `when`.
 */
const rows = [...rowsOf(always, NO_END), ...rowsOf(firstWeek, FIRST_WEEK), ...rowsOf(turns)];

/**
 * Other files add rows to the same table, such as those for the envelopes and the peak battles, so
 * the number of a new hall must be free there too.
 */
export default { table: 'shop_hall', part: 2, rows } satisfies Table;
