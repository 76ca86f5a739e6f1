/*
 * Lists what opens in the game, when it opens and how to get there, and turns that into rows for
 * the client. Two lists feed the rows: full lines for functions, and shorter ones for activities,
 * which are first widened to the same shape. Each condition also yields the sentence that tells
 * players what is still needed. The finished rows then serve as a lookup for `wayTo` and
 * `origins`, with which other code builds links, so a changed guide also changes the links made
 * from it.
 */
import { Conditions } from '../../src/config/conditions';
import { Functions } from '../../src/config/functions';
import type { RowOf } from '../../src/config/loading/table';
import type { FunVo } from '../../src/config/tables/FunDefinition';
import { STAGES } from '../../src/mainscene/campaign/rules';
import type { Table } from '../data/tables';
import { cities } from './cities';

/**
 * How the game announces a new function: with a tutorial, or with a short text. Functions whose icon explains them have
 * no announcement.
 */
const GUIDED = 1;
/**
 * Any kind but 0 gives a row its picture and level further down. With 0 it gets neither, even if
 * the line has a text of its own, as friends and chat-like functions may.
 */
const TOLD = 2;

/**
 * A function, its condition, and the way there. The way is the kind of place (0 scene, 1 window, 2 popup) and its
 * number. A condition is one of `Conditions` with a value: '3_40' is a won stage 40.
 */
type Line = [id: number, name: string, condition: string, guide?: string, winType?: number, intro?: string];

/**
 * Ids must not repeat here or among the activities, because `guideOf` stops at the first row that
 * matches. A guide may have a third part, the tab: '1,203,2' is window 203 with tab 2. A line with
 * GUIDED or TOLD needs a condition with a number, as its level is read from there and would be NaN
 * otherwise. Lines without a guide, such as 63, offer no way for links, so goods can't name them
 * as a source.
 */
const lines: Line[] = [
  // The bottom bar and the main screen
  [Functions.home, '主城', '', '0,2'],
  [Functions.quickIdle, '快速挂机', '3_8', '0,2', GUIDED, '一小时的收益，现在就能拿到。'],
  [Functions.bag, '背包', '', '1,205'],
  [Functions.mail, '邮件', '', '1,212'],
  [Functions.recharge, '充值', '', '1,213'],
  [Functions.heroes, '英雄', '', '1,203'],
  [Functions.enhancing, '装备', '', '1,208'],
  [Functions.shop, '商店', '3_14', '1,216', GUIDED, '各路商人带来新奇的货物。'],
  [Functions.recruitment, '招募', '', '1,218'],
  [Functions.friends, '好友', '3_16', '1,224', 0, '结识朋友，每天互赠友情点。'],
  [Functions.autoFight, '自动挑战', '3_4', '0,2', 0, '打赢一关后自动挑战下一关。'],
  [Functions.rankings, '排行榜', '3_18', '1,223', GUIDED, '每天向高手请教，得铜币和英雄经验。'],
  [Functions.tavern, '酒馆', '', '1,218'],
  [Functions.targets, '历练', '3_7', '1,206', 0, '在线就有礼物，往后还有任务和成就。'],
  [Functions.chat, '聊天', '3_9', '1,225'],
  [Functions.idleRewards, '挂机收益', '3_4', '0,2'],
  [Functions.notice, '公告', '', '1,243'],

  // Heroes
  [Functions.breakthrough, '英雄突破', '3_10', '1,203,1', GUIDED, '服下突破丹，英雄的属性更上一层楼。'],
  [Functions.training, '英雄培养', '3_26', '1,203,2', 0, '专心培养一项属性。'],
  [Functions.heroStars, '英雄升星', '3_42', '1,203,3', TOLD, '点亮星辰，属性按比例提升。'],
  [Functions.lineUp, '布阵', '', '1,204'],
  [Functions.formations, '阵法', '3_62', '1,204', GUIDED, '变换阵法，攻守由你。'],
  [Functions.awakening, '英雄觉醒', '3_240', '1,235', GUIDED, '唤醒英雄沉睡的力量。'],
  [Functions.soaring, '英雄飞升', '3_620', '1,235', TOLD, '觉醒之后，再上一重天。'],
  [Functions.deifying, '英雄封神', '1_999', '1,235', 0, '飞升圆满的英雄，得以封神。'],
  [63, '第一个位置', ''],
  [64, '第二个位置', ''],
  [65, '第三个位置', ''],
  [66, '第四个位置', ''],
  [67, '第五个位置', '3_15', '1,203', GUIDED, '可以再请一位英雄上阵。'],
  [10068, '第六个位置', '3_40', '1,203', GUIDED, '可以再请一位英雄上阵。'],
  [68, '第一个援军', '3_91', '1,204', TOLD, '有人倒下，援军就顶上去。'],
  [69, '第二个援军', '3_140', '1,204', GUIDED, '有人倒下，援军就顶上去。'],
  [70, '第三个援军', '3_200', '1,204', GUIDED, '有人倒下，援军就顶上去。'],
  [10071, '第四个援军', '3_280', '1,204', TOLD, '有人倒下，援军就顶上去。'],

  // Equipment and forge
  [Functions.refining, '装备精炼', '3_34', '1,208,1', GUIDED, '反复精炼，去芜存菁。'],
  [Functions.gems, '宝玉镶嵌', '3_68', '1,208,2', GUIDED, '为装备镶上宝玉。'],
  [Functions.equipmentStars, '装备升星', '3_110', '1,208,3', TOLD, '用星纹铁点亮装备。'],
  [Functions.furnace, '炼炉', '3_38', '1,220,1', TOLD, '用不上的英雄与装备，可以炼成新的材料。'],
  [Functions.equipmentUpgrade, '装备升阶', '3_300', '1,220', TOLD, '三件装备合成更高一阶。'],

  // Growth
  [Functions.lifeStars, '命星', '3_150', '1,221', GUIDED, '观星占命，为英雄点亮命星。'],
  [Functions.weapons, '神兵', '3_82', '1,219', GUIDED, '唤醒传说中的神兵。'],
  [Functions.weaponStars, '神兵升星', '3_420', '1,219', TOLD, '以印唤灵，神兵升星。'],
  [Functions.lordSkills, '主公技能', '3_22', '1,228'],
  [Functions.beasts, '圣兽', '3_22', '1,228', GUIDED, '四方圣兽愿助你一臂之力。'],
  [Functions.firstBeast, '潮龙', '3_22', '1,228'],
  [104, '风虎', '3_120', '1,228', TOLD, '风虎应召而来。'],
  [105, '火凤', '3_220', '1,228', TOLD, '火凤应召而来。'],
  [106, '山龟', '3_320', '1,228', TOLD, '山龟应召而来。'],
  [Functions.treasures, '宝物', '3_180', '1,239', GUIDED, '收藏宝物，英雄佩戴后更强。'],
  [Functions.pets, '灵宠', '3_130', '1,245', GUIDED, '带上灵宠，一同冒险。'],

  // Fights
  [Functions.dungeons, '每日副本', '3_30', '1,222', TOLD, '每天四处副本，产出各种材料。'],
  [Functions.soloBosses, '个人首领', '3_20', '1,207', GUIDED, '挑战首领，夺取装备。'],
  [Functions.openBosses, '野外首领', '3_70', '1,207,1', TOLD, '与其他主公一同围猎首领。'],
  [Functions.worldBoss, '世界首领', '3_134', '1,207,2', TOLD, '全服的主公一起出手。'],
  [Functions.arena, '竞技场', '3_32', '1,211', GUIDED, '和其他主公切磋，赢取功勋。'],
  [Functions.ladder, '天梯', '3_172', '1,211,1', GUIDED, '一步一步登上天梯。'],
  [Functions.expedition, '荣耀远征', '3_80', '1,211,2', GUIDED, '带着神兵远征，寻找它们的来历。'],
  [Functions.tower, '高塔', '3_28', '1,226', GUIDED, '一层更比一层险。'],
  [Functions.towerSeats, '塔主', '5_20', '1,226'],
  [Functions.siege, '攻城', '3_205', '1,215', GUIDED, '夺下城池，扬名立万。'],
  [Functions.gauntlet, '过关斩将', '3_46', '1,236', GUIDED, '连闯数关，一路斩将夺旗。'],
  [Functions.realm, '秘境', '3_96', '1,210', GUIDED, '探索秘境，寻找图纸。'],
  [Functions.skippingBosses, '跳过首领战', '3_10'],
  [Functions.skipping, '跳过战斗', '3_10'],

  // Wilds, garden, boats
  [Functions.boats, '护送商船', '3_90', '1,209', GUIDED, '护送商船，换取箭矢。'],
  [Functions.garden, '药园', '3_64', '1,214', GUIDED, '种下灵草，按时采收。'],
  [Functions.mines, '野外采矿', '3_102', '1,217', GUIDED, '占一处矿脉，慢慢开采。'],
  [Functions.adventure, '奇遇探险', '1_30', '1,217,2', TOLD, '山林深处，有缘人自会相遇。'],
  [Functions.hunting, '青石岭狩猎', '3_144', '1,217,1', TOLD, '布下香饵，捕获灵兽。'],
  [108, '落霞谷狩猎', '3_200'],
  [109, '寒雾泽狩猎', '3_330'],
  [110, '赤沙原狩猎', '3_460'],
  [111, '云顶峰狩猎', '3_600'],
  [112, '龙骨渊狩猎', '3_760'],
  [Functions.destiny, '命途', '3_232', '1,217,3', TOLD, '掷出骰子，看看命运把你带到哪里。'],

  // Country and other servers
  [Functions.country, '国家', '3_160', '0,6', GUIDED, '为国家出力，也受国家庇护。'],
  [Functions.countryShop, '国库', '3_160', '1,249'],
  [Functions.countryWar, '国战', '1_40', '1,248', TOLD, '四国争雄，保家卫国。'],
  [Functions.countryTrial, '国家试炼', '6_3', '1,252'],
  [Functions.contest, '跨服比武', '3_262', '1,240', TOLD, '与其他服务器的主公一较高下。'],
  [Functions.seats, '天下论剑', '3_520', '1,240,2'],
  [Functions.peak, '巅峰对决', '3_580', '1,265', TOLD, '挑选英雄，公平对决。'],

  // Goals and welfare
  [Functions.dailyTasks, '每日任务', '3_12', '1,206', GUIDED, '每天的任务，积满活跃有宝箱。'],
  [Functions.achievements, '成就', '3_21', '1,206,2', 0, '一路走来，都算成就。'],
  [Functions.office, '官职', '3_48', '1,206', GUIDED, '积累功勋，步步高升。'],
  [Functions.titles, '称号', '3_48', '1,206'],
  [Functions.welfare, '福利', '3_6', '1,233', TOLD, '每天一份礼物，今天是十次招募。'],
  [Functions.signIn, '签到', '3_6', '1,233'],
  [Functions.recall, '资源找回', '', '1,233'],
  [Functions.giftCodes, '礼包兑换', '', '1,233'],
  [Functions.levelGifts, '等级奖励', '3_6', '1,233'],
  [Functions.timedTasks, '限时任务', '3_66', '1,259', TOLD, '揭下委托，办完就有奖励。'],
  [Functions.welcomePacks, '迎新礼包', ''],

  // Sharing
  [Functions.sharing, '分享', '3_10', '1,242'],
  [Functions.following, '关注', '3_10', '1,242'],
  [Functions.smallClient, '微端', '3_10', '1,242'],
  [Functions.realName, '实名奖励', '3_10', '1,242'],

  // Offers, which come one by one, when players know what they are for
  [Functions.firstRecharge, '首充', '3_5', '2,231'],
  [Functions.mysteryShop, '神秘商店', '3_52', '1,241', TOLD, '神秘商人来去无踪，货物也是。'],
  [Functions.mysteryCabinet, '龙纹阁', '3_52', '1,241'],
  [Functions.mysterySale, '神秘特卖', '3_52', '1,241'],
  [Functions.mysteryHeroes, '神秘招募', '3_52', '1,241'],
  [Functions.gearGift, '神装赠礼', '3_50', '1,246'],
  [Functions.nobility, '贵族特权', '3_44', '2,105'],
  [Functions.nobleShop, '特权商店', '3_54', '1,268'],
  [Functions.endlessGifts, '无限好礼', '3_58', '1,269'],
  [Functions.endlessBargains, '无限特惠', '3_58', '1,269'],
  [Functions.heroOfDay, '神将来投', '3_72', '1,270'],
  [Functions.heroBargains, '神将特惠', '3_72', '1,270'],
  [Functions.pointsShop, '积分商店', '3_36', '1,271'],
  [Functions.discountRecharge, '折扣充值', '3_56', '1,273'],
  [Functions.discountPacks, '折扣礼包', '3_56', '1,273'],
  [Functions.scratchCards, '刮刮乐', '3_74', '1,274'],
];

/** Opens on the eighth day of a game server, as the first week has other offers. */
const SECOND_WEEK = '4_8';
/** From this stage on players can earn lanterns, so they can also exchange them. */
const FEASTS = '3_29';

/**
 * Activities. They open when players know the game a little; after that each has days of its own. Their icons come one
 * by one, on stages that open nothing else to learn.
 */
const activities: [id: number, name: string, window: number | `${number},${number}`, condition?: string][] = [
  [Functions.goldenEggs, '砸金蛋', 234],
  [Functions.luckyBoxes, '幸运宝箱', 234],
  [Functions.openingRankings, '开服排行', 230, '3_23'],
  [Functions.events, '活动', 234, '3_11'],
  [Functions.pointsExchange, '积分兑换', 234, SECOND_WEEK],
  [Functions.totalRecharge, '累充豪礼', 232, '3_33'],
  [Functions.dailyPacks, '每日礼包', 232, SECOND_WEEK],
  [Functions.pointGifts, '积分好礼', 234],
  [Functions.timedShop, '限时商店', 232],
  [Functions.dailyRecharge, '每日一充', 234],
  [Functions.highlights, '精彩活动', 232],
  [Functions.rechargeSteps, '充值阶梯', 247, '3_37'],
  [Functions.timedPacks, '限时礼包', 247],
  [Functions.timedSale, '限时特卖', 247],
  [Functions.timedDiscount, '限时折扣', 247],
  [Functions.cards, '幸运翻牌', '247,7'],
  [Functions.summer, '南海捕获', 255],
  [Functions.dailyBargain, '每日特惠', 247],
  [Functions.climbing, '层层登高', 256],
  [Functions.luckExchange, '福签兑换', 256],
  [Functions.exchangeStall, '兑换小铺', 234],
  [Functions.stepPacks, '阶梯礼包', 232],
  [Functions.levelPacks, '等级礼包', 234],
  [Functions.weekBargain, '七日特惠', 247],
  [Functions.merryEggs, '欢乐砸蛋', 247],
  [Functions.luckyWheel, '幸运转盘', 247],
  [Functions.surprisePacks, '惊喜礼包', 234, SECOND_WEEK],
  [Functions.valuePacks, '超值礼包', 247],
  [Functions.chosenPacks, '精选礼包', 247],
  [Functions.timedSupplies, '限时补给', 247],
  [Functions.supplyBargain, '补给特惠', 247],
  [Functions.moreCards, '幸运双翻', 247],
  [Functions.timedTreasures, '限时珍宝', 247],
  [Functions.weekGifts, '七日豪礼', 234],
  [Functions.yearBeast, '驱赶年兽', 260],
  [Functions.wishingTree, '许愿树', 247],
  [Functions.newYearWheel, '新春转盘', 261],
  [Functions.lanternWheel, '灯会转盘', 261],
  [Functions.flowerWheel, '花会转盘', 261],
  [Functions.festivalExchange, '节日兑换', 261, FEASTS],
  [Functions.festivalTasks, '节日任务', 261, FEASTS],
  [Functions.envelopes, '红包雨', 262],
  [Functions.springWheel, '春日转盘', 247],
  [Functions.summerWheel, '夏日转盘', 247],
  [Functions.autumnWheel, '秋日转盘', 247],
  [Functions.winterWheel, '冬日转盘', 247],
  [Functions.festivalRebate, '节日返利', 247],
  [Functions.festivalSale, '节日特卖', 247],
  [Functions.festivalPacks, '节日礼包', 247],
  [Functions.moonWheel, '中秋转盘', 261],
  [Functions.festivalReturns, '节日返礼', 261, FEASTS],
  [Functions.spendingReturns, '消费返礼', 247],
  [Functions.spendingGifts, '消费豪礼', 247],
  [Functions.tradeStall, '换购小铺', 247],
  [Functions.tradeShop, '换购商店', 247],
  [Functions.stepReturns, '充值送礼', 234],
  [Functions.dailyReturns, '充值返利', 234],
  [Functions.totalReturns, '充值有礼', 234],
  [Functions.petWheel, '灵宠转盘', 278],
  [Functions.weaponWheel, '神兵转盘', 277],
  [Functions.recruitingGifts, '招募有礼', 276, '3_17'],
  [Functions.rechargeGifts, '累充有礼', 272],
  [Functions.steadyGifts, '天天好礼', 266, '3_39'],
  [Functions.moreGifts, '好礼连连', 266, '3_39'],
  [Functions.onlineGifts, '在线好礼', 271],
  [Functions.springPacks, '春季礼包', 247],
  [Functions.summerPacks, '夏季礼包', 247],
  [Functions.autumnPacks, '秋季礼包', 247],
  [Functions.winterPacks, '冬季礼包', 247],
  [Functions.yearEndPacks, '年终礼包', 247],
];

/** The name of a stage on the map: its city, and its number there. */
const stageName = (stage: number): string =>
  `${cities[Math.floor((stage - 1) / STAGES)].name}第${((stage - 1) % STAGES) + 1}关`;

/**
 * One sentence for each kind of condition, found by the part before the underscore. Every kind
 * that a line uses needs an entry, or `noteOf` would call undefined and the module would fail to
 * load. The texts have to stand above `rows`, since the notes are made while the rows are built.
 */
const asks: Record<string, (value: string) => string> = {
  [Conditions.level]: (value) => `主公达到${value}级后开放`,
  [Conditions.vip]: (value) => `贵族${value}开放`,
  // Players know stages by city, so the number is translated first. Counting starts at 1: stage
  // STAGES is still the last of the first city, and STAGES + 1 is number 1 of the second. A stage
  // beyond the last city finds no entry in `cities` and throws.
  [Conditions.stage]: (value) => `${stageName(Number(value))}后开放`,
  // '4_8' becomes '开服第8天开放'. The day is the server's, the same for all its players.
  [Conditions.serverDay]: (value) => `开服第${value}天开放`,
  [Conditions.towerFloor]: (value) => `登上高塔第${value}层后开放`,
  [Conditions.countryLevel]: (value) => `国家达到${value}级后开放`,
  // Counts from the day the character was created, unlike the server's day above.
  [Conditions.age]: (value) => `创建角色第${value}天开放`,
};

/**
 * Takes a condition apart and has the matching text filled in, for instance '3_8' into kind '3'
 * and value '8'. Both stay strings, which suits the keys of `asks`.
 */
function noteOf(condition: string): string {
  const [kind, value] = condition.split('_');
  // An empty condition comes back as the empty note before the lookup happens. Without this check,
  // functions that are open from the start would look up a kind that has no text.
  return condition && asks[kind](value);
}

/**
 * Activities become lines with a window as their place: 234 turns into '1,234', and '247,7' into
 * '1,247,7', with the tab kept. Those without a condition of their own open with stage 10. They
 * have neither announcement nor intro here, so the defaults below give them kind 0 and their name
 * as the intro.
 */
const opening = activities.map(([id, name, window, condition = '3_10']): Line => [id, name, condition, `1,${window}`]);
const rows = [...lines, ...opening].map(
  ([id, name, condition, guide, win_type = 0, intro = name]): RowOf<typeof FunVo> => ({
    id,
    name,
    condition,
    note: noteOf(condition),
    guide,
    intro,
    win_type,
    pic: win_type ? `fun_${id}` : '',
    // If several functions have opened, the game announces the latest stage's first.
    level: win_type ? Number(condition.split('_')[1]) : 0,
  }),
);

/**
 * Accepts strings too, as `origins` cuts numbers out of a text. An unknown function and one
 * without a guide both give an empty string, so callers can split or test the result without a
 * check for undefined.
 */
const guideOf = (fun: number | string): string => rows.find(({ id }) => id === Number(fun))?.guide ?? '';

/** The way to a function as links have it: kind of place, its number and a tab. The function's own tab comes first. */
export const wayTo = (fun: number, tab = 0): string => {
  const guide = guideOf(fun);
  // The tab is added at the end and the list cut to three parts, so it counts only if the guide
  // has no tab. '1,203,1' stays as it is whatever tab is asked for, while '1,204' with tab 2
  // becomes '1,204,2', and with none '1,204,0'. A function without a guide gives an empty string,
  // not a link that consists of a tab alone.
  return guide && [...guide.split(','), tab].slice(0, 3).join();
};

/**
 * The places where players get something: numbers of functions, such as "36;19,1". A tab follows if it isn't the
 * function's first.
 */
export const origins = (guide: string): string =>
  guide
    .split(';')
    .map((one) => [one, ...(one.includes(',') ? [] : guideOf(one).split(',').slice(2))].join())
    .join(';');

/**
 * Tables such as goods call `origins` while they load, so these rows must be complete by then. An
 * import from here back to such a table would form a cycle, in which `rows` could be read before
 * it has a value.
 */
export default { table: 'function', part: 1, rows } satisfies Table;
