import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { LAST_ENHANCING, LAST_REFINING } from '../../src/growth/weapons/rules';
import type { ArmsLevelVo } from '../../src/growth/weapons/tables';
import type { Table } from '../data/tables';
import { percents, upTo } from './heroGrowth';
import { spread } from './worth';

/** Enhancing, refining and stars share the rows, but end at different levels. */
const MOST_STARS = 10;

/** Weapons begin at level 1 of enhancing, refining and stars. From level 21 on, enhancing takes a rarer item. */
const rows: RowOf<typeof ArmsLevelVo>[] = [4, 5, 6, 7].flatMap((quality) =>
  upTo(LAST_ENHANCING).map((level) => {
    const grade = quality - 3;
    const isRefined = level <= LAST_REFINING;
    const hasStar = level <= MOST_STARS;
    return {
      id: quality * 100 + level,
      level,
      quality,
      str_effect: spread(level * grade * 400),
      str_consume: level > 20 ? some({ weaponHeart: (level - 20) * grade }) : some({ weaponIron: level * grade * 2 }),
      ref_effect: isRefined ? percents(level * grade * 50) : '',
      ref_consume: !isRefined
        ? ''
        : level > 13
          ? some({ weaponSoul: (level - 13) * grade })
          : some({ weaponFluid: level * grade }),
      star_consume: hasStar ? Math.ceil(level / 2) : 0,
      star_effect: hasStar ? spread(level * grade ** 2 * 2000) : '',
      ref_max: Number(level === LAST_REFINING),
    };
  }),
);

export default { table: 'wf_arms_level', part: 2, rows } satisfies Table;
