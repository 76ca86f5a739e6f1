/*
 * Describes the 16 kinds of points in the secret realm as rows and pictures. A kind's number is
 * its place in the list, from 1. The constants here and the counts in secret_point rely on these
 * numbers, so new kinds belong at the end.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { MiJingWfVo } from '../../src/modes/realm/tables';
import type { PictureOf } from '../art/pictures';
import type { Table } from '../data/tables';

/** Kinds of points: the picture, the price, the short call on the map, and the text of the popup. */
const kinds: [look: PictureOf | undefined, cost: string, call: string, talk: string][] = [
  [undefined, some({ challenge: 1 }), '来将通名！', '{0}守在这里，{1}的将军只认战书：递上一封，单独较量。'],
  [undefined, some({ rope: 1 }), '城门紧闭', '{0}的城墙高耸，用绳索才能攀上去，里面还有守军。'],
  [['cave-entrance', 'silver'], some({ torch: 1 }), '', '洞里漆黑一片，点上火把，或许能找到什么。'],
  [['hut', 'wood'], some({ poisonPearl: 1 }), '有人在家吗', '瘴气笼罩着小村，戴上避毒珠才能进去帮忙。'],
  [['chest', 'copper'], '', '', ''],
  [['locked-chest', 'purple'], '', '', ''],
  [undefined, '', '站住！', '一队人马守在这里。'],
  [['wooden-sign', 'wood'], '', '', '木牌上写着：往前走，别回头。背面写着：回头也行。'],
  [['well', 'blue'], '', '', '泉水清甜，歇一歇再走吧。'],
  [['swap-bag', 'orange'], '', '', ''],
  [['shop', 'red'], '', '路过别错过', ''],
  [undefined, '', '', ''],
  [undefined, '', '此路不通', '守关的人不肯让路，打败他才能去下一处秘境。'],
  [undefined, some({ mirror: 1 }), '……', '石像沉睡已久，用古铜镜一照，也许会醒来。'],
  [undefined, '', '', ''],
  [['star-altar', 'gold'], '', '', '祭坛上有三道光，只能带走一道。'],
];
/**
 * These must match the places in `kinds`: the shop is the eleventh entry, the empty point the
 * twelfth.
 */
export const [GENERAL, CITY, GUARD, SHOP, NOTHING, EXIT] = [1, 2, 7, 11, 12, 13];
/** Kinds of points that players can only pass after a fight. */
const guarded = [GENERAL, CITY, GUARD, EXIT];

const nameOf = (id: number): string => `mijing_${id}`;
/**
 * A kind without a look leaves `pic` undefined, since `nameOf` runs only where a picture exists.
 */
const rows: RowOf<typeof MiJingWfVo>[] = kinds.map(([look, cost_item, intro, talk], k) => ({
  id: k + 1,
  obstacle: Number(guarded.includes(k + 1)),
  cost_item,
  pic: look && nameOf(k + 1),
  intro,
  talk,
}));

/**
 * The empty array drops kinds without a look, while `k` still counts them, so the names agree with
 * `pic` in the rows: the cave, third in the list, is mijing_3.
 */
const pictures = kinds.flatMap(([look], k): [string, PictureOf][] => (look ? [[nameOf(k + 1), look]] : []));

export default { table: 'secret_type', part: 3, rows, pictures: Object.fromEntries(pictures) } satisfies Table;
