import { cel, line } from '../brush/ink';
import { sign } from '../brush/lettering';
import { bamboo, blue, gold, green, hollow, jade, red, silk, violet, wood } from '../brush/materials';
import { at } from '../brush/place';
import { disc, star } from '../brush/shape';
import type { Named } from '../icons/icons';
import { arrow, crossed } from '../things/arms';
import { blossom, bun, carp, ginseng, herb, logs, mushrooms, peach } from '../things/growth';
import { crystals, cuts, eyeStone, heart, moon, pearl, pendant, rise, starStone, sun, wisp } from '../things/lights';
import { bars, cashString, flowerCoin, ingot, ore, ring, spadeCoin, starIron, tiger } from '../things/money';
import { book, page, slips, ticket, token, wishSlip } from '../things/papers';
import { pills } from '../things/pills';
import { badge, brush, drum, flag, formation, incense, knot, lantern, rosette } from '../things/signals';
import { bottle, bowl, fanned, flask, lot, phial, powder, trophy, tube, urn } from '../things/vessels';

/** Money, points and materials. Each has an outline of its own. */
export const goods = {
  gold: ['元宝', ingot()],
  copper: ['铜币', cashString],
  xingbi: ['星币', flowerCoin],
  dragon_coin: ['龙纹币', spadeCoin],
  zhaomujifen: ['招募积分', tube(fanned(lot), bamboo, '签')],
  renown: ['声望', drum()],
  gongxun: ['功勋', tiger],
  honour: ['荣誉', rosette()],
  devote: ['贡献', urn()],
  friendly: ['友情点', knot()],
  ms_medal: ['藏宝徽章', badge()],
  achieve: ['成就点', trophy],
  active: ['活跃度', sun()],
  energy: ['体力', bun],
  hero_exp: ['英雄经验', rise()],
  lord_exp: ['主公经验', flag(green, at(3, 0, rise(gold), 0.34))],
  vip_exp: ['贵族经验', ring()],
  hero_soul: ['将魂', wisp()],
  lord_points: ['圣灵', pearl()],
  star_point: ['星象积分', moon],
  stardust: ['星尘', phial()],
  iron: ['玄铁', bars],
  item_925: ['神兵铁', ore()],
  item_306: ['星纹铁', starIron],
  item_301: ['精炼石', crystals()],
  item_102: ['升星石', starStone()],
  item_701: ['通灵石', eyeStone],
  arrow: ['箭矢', at(0, 0, crossed(arrow), 1.12)],
  item_101: ['突破丹', pills.breakthrough],
  item_104: ['培养丹', pills.training],
  item_111: ['历练丹', pills.practice],
  item_1104: ['灵宠丹', pills.pet],
  item_1105: ['化形丹', pills.shape],
  item_103: ['淬体液', bottle()],
  item_106: ['桂花酿', flask(silk, at(0, 0, blossom(gold), 0.36))],
  item_105: ['招募令', at(0, -2, token(wood, sign('招', 33)), 1.06)],
  item_107: ['点将令', flag(red, sign('将', 30))],
  item_119: ['花灯', lantern(red, '灯')],
  item_804: ['占星券', ticket(violet, cel(star(17, 8), gold, 3, 3))],
  item_311: ['阵图残页', page(formation)],
  item_341: ['兽书残卷', slips],
  item_342: ['兽书孤本', book(red, cel(star(15, 11, 8), gold, 3, 3))],
  item_323: ['点睛墨', brush()],
  item_302: ['攻玉', pendant(cuts.blade, red, line('M0 -12V30', red.lit, 3))],
  item_303: ['御玉', pendant(cuts.plate, blue, line('M0 -14V30M-21 -4Q0 -10 21 -4', blue.lit, 3.4))],
  item_304: ['法玉', pendant(cuts.round, violet, cel(disc(11, 0, 9), hollow, 0, 3))],
  item_305: [
    '命玉',
    pendant(cuts.leaf, green, line('M0 -16V28M0 2L-12 -7M0 2L12 -7M0 16L-13 7M0 16L13 7', green.shade, 3.4)),
  ],
  item_321: ['琉璃粉', bowl(jade, powder(blue))],
  item_322: ['琉璃心', heart(violet, cel(star(18, 8, 4), gold, 3, 3))],
  item_801: ['醒神香', incense],
  item_201: ['青灵草', herb()],
  item_202: ['赤焰花', blossom()],
  item_203: ['紫玉菇', mushrooms()],
  item_204: ['金丝参', ginseng],
  item_331: ['兽灵果', peach],
  fish: ['渔获', carp()],
  wood: ['木材', logs()],
  hd_gold1: ['福签', wishSlip(sign('福', 34))],
} satisfies Record<string, Named>;
