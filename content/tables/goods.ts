/*
 * Describes the goods that are mere amounts of a player, such as gold or points, along with a name
 * for each kind of reward whose id belongs to another table. `plain` fills in the usual columns
 * and passes the sources through `origins`, which adds tabs from the function table while this
 * module loads. The pictures at the end are matched to the rows by name.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { GoodsVo } from '../../src/config/tables/GoodsDefinition';
import type { Table } from '../data/tables';
import { origins } from './function';

/**
 * Columns may be left out, which lets `more` default to an empty object and the rows for kinds do
 * without quality, text or picture.
 */
type Goods = RowOf<typeof GoodsVo>;

/** Goods without a table of their own. `coding` is the name of the player's amount. */
const plain = (coding: string, name: string, quality: number, intro: string, guide = '', more: Goods = {}): Goods => ({
  coding,
  name,
  goods_type: 1,
  quality,
  intro,
  pic: coding,
  guide: origins(guide),
  ...more,
});

/** Names of the kinds of rewards whose id belongs to a table. */
const kinds: [coding: string, name: string][] = [
  ['item', '道具'],
  ['chip', '碎片'],
  ['equip', '装备'],
  ['hero', '英雄'],
  ['star', '命星'],
  ['treasure', '宝物'],
  ['pet', '灵宠'],
  ['b_skill', '圣兽技能'],
  ['drop', '掉落'],
  ['permission', '特权次数'],
];

/**
 * The last text of most rows lists functions as sources. In '107;40,2' the second already has a
 * tab and stays as it is, while 107 gets one if its guide has a third part. A number without a
 * function passes through unchanged; the test of the goods' sources is what catches it. Extra
 * columns are applied last and therefore win: 'medicine' shows `item_1201` instead of a picture
 * called after its coding.
 */
const rows: Goods[] = [
  plain('gold', '元宝', 6, '云川通行的贵重货币，几乎什么都能买到。', '7;36;37'),
  plain('copper', '铜币', 4, '强化装备和日常采买都要用到。', '71;27'),
  plain('xingbi', '星币', 6, '可以代替现金购买礼包。', '202'),
  plain('dragon_coin', '龙纹币', 6, '神秘商人只认这种古币。', '89;78'),
  plain('hero_exp', '英雄经验', 5, '用来提升英雄的等级。', '71;44'),
  plain('lord_exp', '主公经验', 4, '积满后提升主公等级。', '71;5'),
  plain('vip_exp', '贵族经验', 5, '积满后提升贵族等级。', '7'),
  plain('hero_soul', '将魂', 5, '分解英雄所得，可在商店换取神将碎片，集齐就能请来神将。', '31'),
  plain('iron', '玄铁', 5, '分解装备所得，打造与升星都要用到。', '31;154'),
  plain('arrow', '箭矢', 5, '护送商船的报酬，可在航运商店使用。', '23'),
  plain('renown', '声望', 5, '攻城夺地赢得的名声，可在声望店使用。', '28'),
  plain('lord_points', '圣灵', 5, '喂养四方圣兽的灵气。', '107;40,2'),
  plain('gm_exp', '特权经验', 5, '提升特权等级。', '7'),
  plain('hero_point', '招募积分', 5, '招募英雄时获得，可兑换英雄。', '29', { pic: 'zhaomujifen' }),
  plain('gongxun', '功勋', 5, '晋升官职所需的战功。', '25;26'),
  plain('star_point', '星象积分', 5, '占星所得，可兑换命星。', '30'),
  plain('stardust', '星尘', 5, '命星升级所需的粉末。', '30,3;139'),
  plain('active', '活跃度', 4, '完成每日任务获得，攒够了可以开宝箱。', '36'),
  plain('achieve', '成就点', 5, '达成成就获得，攒够了可以开宝箱。', '37'),
  plain('ms_medal', '藏宝徽章', 5, '分解宝物所得，可兑换宝物。', '31;79'),
  plain('recharge_amount', '累计充值', 5, '充值的总额。', '7'),
  plain('friendly', '友情点', 4, '好友互赠的心意，可用来招募英雄。', '35'),
  plain('contry_exp', '国家经验', 5, '让国家更加繁荣。', '90'),
  plain('honour', '荣誉', 5, '为国家出力赢得的荣誉，上了荣誉榜有奖励。', '90;92'),
  plain('devote', '贡献', 5, '为国家捐献所得，可在国库使用。', '90;91'),
  plain('energy', '体力', 4, '在山林中探险所需。', '87'),
  plain('work', '工分', 4, '为国家做工所需。', '90'),
  plain('medicine', '药业经验', 4, '国家药业的发展。', '90', { pic: 'item_1201' }),
  plain('fish', '渔业经验', 4, '国家渔业的发展。', '90', { pic: 'item_1205' }),
  plain('wood', '林业经验', 4, '国家林业的发展。', '90'),
  plain('ploy_res', '活动积分', 5, '活动期间做任务就有，可兑换活动奖励。', '36', { show_type: 17 }),
  plain('hd_xuyuan', '许愿符', 5, '系在许愿树上，愿望就会成真。每天做任务就有。', '36'),
  plain('hd_paozhang1', '小爆竹', 4, '噼里啪啦，吓跑年兽。', '36'),
  plain('hd_paozhang2', '大爆竹', 5, '响声震天，年兽也怕。', '36'),
  plain('hd_paozhang3', '烟花', 6, '满天流彩，年兽最怕的就是它。', '137'),
  plain('hd_shenchong', '灵宠令', 6, '转动灵宠转盘所得，可在转盘商店换礼物。', '176'),
  plain('hd_shenqi', '神兵令', 6, '转动神兵转盘所得，可在转盘商店换礼物。', '177'),
  plain('hd_gold1', '福签', 5, '登高所得，可以换礼物。', '118'),
  plain('hd_item1', '贝壳', 4, '南海沙滩的纪念，可兑换奖励。', '100'),
  plain('hd_item2', '海星', 4, '南海沙滩的纪念，可兑换奖励。', '100'),
  plain('hd_item3', '珊瑚', 5, '南海沙滩的纪念，可兑换奖励。', '100'),
  plain('hd_item4', '珍珠', 5, '南海沙滩的纪念，可兑换奖励。', '100'),
  plain('hd_item5', '夜明珠', 6, '南海沙滩的珍宝，可兑换奖励。', '100'),
  plain('hd_zhuanpan', '清凉券', 5, '转动海风转盘。', '100'),
  ...kinds.map(([coding, name]) => ({ coding, name, goods_type: 2 })),
];

/**
 * Each key must equal the `pic` of a row, which here is its coding, so 'contry_exp' has to be
 * spelled the same in both places. Some goods share a drawing and differ only by tint, such as the
 * two firecrackers with 'dynamite' in orange and red.
 */
export default {
  table: 'goods',
  part: 1,
  rows,
  pictures: {
    vip_exp: ['crown', 'orange'],
    contry_exp: ['castle', 'orange'],
    energy: ['lightning-frequency', 'green'],
    work: ['anvil', 'silver'],
    recharge_amount: ['coins', 'gold'],
    hd_xuyuan: ['ribbon', 'red'],
    hd_paozhang1: ['dynamite', 'orange'],
    hd_paozhang2: ['dynamite', 'red'],
    hd_paozhang3: ['firework-rocket', 'purple'],
    hd_shenchong: ['dragon-head', 'red'],
    hd_shenqi: ['winged-sword', 'orange'],
    hd_gold1: ['paper', 'red'],
    hd_item1: ['sea-star', 'ivory'],
    hd_item2: ['sea-star', 'orange'],
    hd_item3: ['coral', 'pink'],
    hd_item4: ['pearl-necklace', 'ivory'],
    hd_item5: ['crystal-ball', 'blue'],
    hd_zhuanpan: ['ticket', 'blue'],
  },
} satisfies Table;
