/*
 * Pairs item keys with a Chinese label and an SVG drawing, mostly by giving shared things a
 * material, a sign or a small companion. All drawings are made once, when the module loads, and
 * are plain strings, so parts joined with + are painted in that order and the last lies on top.
 * Related items differ by little: the three carp vary in material, tilt and sparkles, and the two
 * kinds of planks in material alone. The item_121xx permits hand their picture to leave, so a
 * change there reaches the whole series. The satisfies check tests each pair against Named yet
 * keeps the exact keys for importers.
 */
import { cel, glint, inked, line } from '../brush/ink';
import { sign } from '../brush/lettering';
import { blue, copper, gold, green, jade, orange, red, silk, steel, teal, violet, wood } from '../brush/materials';
import { at, list } from '../brush/place';
import { disc, star } from '../brush/shape';
import type { Named } from '../icons/icons';
import { crossed, sword } from '../things/arms';
import { boats } from '../things/boats';
import { dragon } from '../things/faces';
import { gate } from '../things/furniture';
import { carp, herb, logs, lotus } from '../things/growth';
import { drop, rise } from '../things/lights';
import { beside, twinkle } from '../things/marks';
import { ingots } from '../things/money';
import { letter, scroll, ticket, token } from '../things/papers';
import { hammer, mirror } from '../things/rarities';
import { clam, coral, nightPearl, seashell, starfish } from '../things/shore';
import { brush, coronet, crackers } from '../things/signals';
import * as tool from '../things/tools';
import { bottle, bundle, fanned, gift, lot, trophy, tube } from '../things/vessels';
import { leave } from './series';

/** Items that players collect, use up or hand in. */
export const supplies = {
  hero_point: ['招募积分', tube(fanned(lot), jade, '签')],
  gm_exp: ['特权经验', coronet(violet)],
  ploy_res: ['活动积分', beside(gift(), cel(star(38, 18), gold, 4, 4), 0.6)],
  mingxingjifen: ['星象签', token(violet, at(0, 0, cel(star(19, 8), gold, 3, 3)))],
  contry_exp: ['国家经验', beside(gate(), rise(green), 0.5)],
  work: ['工分', tool.abacus],
  recharge_amount: ['累计充值', at(0, 4, ingots, 1.1)],
  hd_xuyuan: ['许愿符', tool.wish()],
  hd_paozhang1: ['小爆竹', tool.banger()],
  hd_paozhang2: ['大爆竹', crackers],
  hd_paozhang3: ['烟花', tool.rocket],
  hd_shenchong: ['灵宠令', token(red, at(0, 0, inked(dragon()), 0.46), teal)],
  hd_shenqi: ['神兵令', token(red, at(0, 0, inked(sword()), 0.46), violet)],
  hd_item1: ['贝壳', seashell()],
  hd_item2: ['海星', starfish()],
  hd_item3: ['珊瑚', coral()],
  hd_item4: ['珍珠', clam()],
  hd_item5: ['夜明珠', nightPearl()],
  hd_zhuanpan: ['清凉券', ticket(teal, at(0, 0, drop(), 0.36))],
  item_108: ['金锤', hammer(gold)],
  item_109: ['竞猜券', ticket(green, sign('猜', 28))],
  item_110: ['改名帖', letter + at(10, 0, inked(brush(violet)), 0.74)],
  item_117: ['远行行囊', bundle(wood)],
  item_118: ['香饵', tool.meat],
  item_332: ['圣兽真言', tool.rune()],
  item_926: ['淬灵液', beside(bottle(violet), sword(), 0.52)],
  item_927: [
    '剑胆',
    cel(disc(43), red, 8) + at(0, 0, sword(steel, violet), 0.62, 38) + glint('M-31 -8Q-28 -26 -12 -32', 5),
  ],
  item_1102: ['灵锁', tool.oldLock()],
  item_1103: ['洗练露', drop(green) + twinkle(8, 6, 10)],
  item_1201: ['当归', tool.angelica],
  item_1202: ['雪莲', lotus(silk) + at(0, 36, cel('M-40 8Q-30 -8 0 -6T40 8Z', blue, 3))],
  item_1203: ['灵芝', tool.lingzhi()],
  item_1204: ['朱果', tool.berries],
  item_1205: ['青鱼', carp(teal)],
  item_1206: ['红鲤', at(0, 0, carp(red), 1, 24)],
  item_1207: ['银鲟', tool.sturgeon()],
  item_1208: ['金龙鱼', at(0, 0, carp(gold), 1, -28) + twinkle(28, 30, 10) + twinkle(-32, -34, 9)],
  item_1209: ['松木', at(0, 0, logs(), 1, -8)],
  item_1210: ['楠木', tool.planks()],
  item_1211: ['紫檀', tool.planks(violet)],
  item_1212: ['沉香', at(0, 12, logs(orange), 0.84) + line('M-14 -24q-9 -8 0 -18M12 -24q-9 -8 0 -18', '#fff6e4', 5)],
  item_12001: ['铜钥匙', tool.key(copper, teal)],
  item_12002: ['金钥匙', tool.key(gold)],
  item_12105: ['商船令', leave(at(0, 34, boats.junk, 0.68))],
  item_12106: ['采药令', leave(herb())],
  item_12107: ['比武令', leave(crossed(sword()))],
  item_12109: ['开山令', leave(tool.pick())],
  item_12110: ['攻城令', leave(tool.ram)],
  item_12111: ['闯关令', leave(gate())],
  item_12112: ['探险令', leave(tool.compass)],
  item_12114: ['荣耀令', leave(trophy)],
  item_21001: ['火把', tool.torch],
  item_21002: ['绳索', tool.rope()],
  item_21003: ['战书', scroll(undefined, sign('战', 42, red.own, 0))],
  item_21004: ['避毒珠', tool.ward()],
  item_21005: ['古铜镜', mirror()],
  item_21006: ['行军粮', tool.ration],
  item_21007: ['回春散', tool.powderBag()],
} satisfies Record<string, Named>;

/**
 * Six dice under consecutive keys, made by counting instead of by hand. The counter k starts at 0,
 * so the key adds it to 11901 while the die takes k + 1: k 0 gives item_11901 with die(1), and k 5
 * gives item_11906 with die(6). Key and face must move together if the range changes. Unlike the
 * entries of supplies, the values are bare results of tool.die without a label, so the two objects
 * can't be treated alike. Object.fromEntries also loses the exact keys, so the compiler won't
 * notice a misspelt one.
 */
export const dice = Object.fromEntries(list(6, (k) => [`item_${11901 + k}`, tool.die(k + 1)]));
