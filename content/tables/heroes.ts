import { ARMS, FAR, MAGIC, NEAR } from '../../src/battle/rules';
import type { RowOf } from '../../src/config/loading/table';
import { Jobs } from '../../src/player/hero/rules';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import type { Table } from '../data/tables';
import weights from './fighting';
import { levelupId, shareOf } from './heroGrowth';
import { everybody, jadeOf, type Person, picOf } from './heroRoster';
import { tagOf } from './skillWords';

type HeroRow = RowOf<typeof UnitVo>;

/** Kind of damage and reach, by job. */
const ways: Record<number, [act_type: number, act_range: number]> = {
  [Jobs.fighter]: [ARMS, NEAR],
  [Jobs.magician]: [MAGIC, FAR],
  [Jobs.healer]: [MAGIC, FAR],
  [Jobs.guard]: [ARMS, NEAR],
  [Jobs.archer]: [ARMS, FAR],
};
/** The best attribute of each job. Heroes get one percent of it for each grade above the fourth. */
const talents: Record<number, string> = {
  [Jobs.fighter]: 'crt',
  [Jobs.magician]: 'skill_add',
  [Jobs.healer]: 'skill_res',
  [Jobs.guard]: 'att_res',
  [Jobs.archer]: 'hit',
};
/** Added before the name of an awakened hero, by country. */
const awakened = ['', '烈·', '澜·', '苍·', '辉·', '玄·'];

/**
 * Where players find heroes: in a normal draw, in the tavern, in a high draw. The last heroes of all come from
 * elsewhere.
 */
const places: [column: 'recruit_gold' | 'recruit_pub' | 'recruit_vip', name: string, first: number, last: number][] = [
  ['recruit_gold', '普通招募', 1001, 1048],
  ['recruit_pub', '酒馆', 1019, 1078],
  ['recruit_vip', '高级招募', 1037, 1106],
];
const placesOf = (id: number) => places.filter(([, , first, last]) => id >= first && id <= last);
const elsewhere = (id: number, quality: number): string => {
  if (id < 1000) return '与生俱来';
  return quality === 8 ? '征程、神秘商店' : '神秘商店、炼炉';
};

export const skillIds = (id: number): [plain: number, great: number] => [id * 10 + 1, id * 10 + 2];
export const waysOf = ({ job }: Person) => ways[job];

const powerOf = (values: HeroRow): number =>
  Math.floor(
    weights.rows.reduce(
      (sum, { effect, fighting }) => sum + Number(values[effect as keyof HeroRow] ?? 0) * fighting!,
      0,
    ),
  );

function heroOf(person: Person): HeroRow {
  const { id, name, quality, country, job, title, intro, aim } = person;
  const pic = picOf(id);
  const [act_type, act_range] = ways[job];
  const [skill, skill_hero] = skillIds(id);
  const found = placesOf(id);
  const jade = jadeOf(id);
  const own: HeroRow = {
    ...shareOf(job, quality, 1),
    fury_base: (quality - 3) * 5,
    [talents[job]]: Math.max(0, quality - 4) * 100,
  };
  return {
    id,
    pic,
    name,
    country,
    intro,
    intro2: tagOf(aim),
    quality,
    hero_job: job,
    act_type,
    act_range,
    skill_hero,
    skill,
    title,
    getform_intro: found.map(([, place]) => place).join('、') || elsewhere(id, quality),
    act_time: 1000,
    act_fury: 25,
    ...own,
    fighting: powerOf(own),
    awaken_title: jade ? awakened[country] : '',
    eat_quality: quality > 5 ? '345' : '34',
    sort: id > 1000 ? id - 1000 : 0,
    // Heroes grow at slightly different rates.
    coefficient: 9600 + ((id * 7) % 9) * 100,
    e_mold: [0, 1, 2, 2, 3, 3][job],
    awaken: jade,
    exchange_awaken_item: jade ? `[item:${jade}:${(quality - 5) * 10}]` : '',
    levelup_id: levelupId(job, quality),
    ...Object.fromEntries(found.map(([column]) => [column, 1])),
  };
}

export const heroes: HeroRow[] = everybody.map(heroOf);

export default { table: 'hero_list', part: 2, rows: heroes } satisfies Table;
