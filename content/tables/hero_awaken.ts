import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { STEPS_OF_LAYER } from '../../src/growth/awakening/rules';
import type { HeroAwakenVo } from '../../src/growth/awakening/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import { attributes, jobs, shareOf, upTo } from './heroGrowth';

const layers = [
  'sprout',
  'flame',
  'waves',
  'wind-slap',
  'mountains',
  'lightning-storm',
  'moon',
  'sun',
  'galaxy',
  'lotus',
];

/**
 * Steps lead up to a layer. Layer n adds 8n times the values that the hero begins with, and makes the hero's skills
 * stronger.
 */
const rows: RowOf<typeof HeroAwakenVo>[] = jobs.flatMap((hero_job) =>
  upTo(layers.length * STEPS_OF_LAYER).map((level) => {
    const layer = level / STEPS_OF_LAYER;
    const isLayer = Number.isInteger(layer);
    return {
      id: hero_job * 100 + level,
      hero_job,
      level,
      evolve: 5 + Math.floor(level / 2),
      level_cost: isLayer ? '' : some({ incense: 2 * Math.ceil(layer) }),
      layer_cost: isLayer ? 3 * layer : 0,
      level_effect: attributes(shareOf(hero_job, 6, isLayer ? 8 * layer : 0.15 + level / 100)),
      layer_effect: isLayer ? `[${layer % 2 ? 'skill_comm_add' : 'skill_hero_add'}:${layer * 100}]` : '',
      pic: isLayer ? `juexing_${layer}` : '',
    };
  }),
);

/** Pictures of active layers, and dark ones with "_1" for the others. */
const pictures = layers.flatMap((icon, k): [string, [string, Tint]][] => [
  [`juexing_${k + 1}`, [icon, 'gold']],
  [`juexing_${k + 1}_1`, [icon, 'silver']],
]);

export default { table: 'hero_awaken', part: 2, rows, pictures: Object.fromEntries(pictures) } satisfies Table;
