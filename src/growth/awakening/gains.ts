/*
 * Adds up the table rows for a hero's job and grade; missing rows count as no gain.
 */
import { add, type Values } from '../../config/growth';
import type { HeroVo } from '../../player/hero/HeroVo';
import { HeroAwakenDefinition, HeroAwakenSoarDefinition } from './tables';

/** What awakening and soaring have given a hero, or would have. */
export function awakeningGains({ job, quality }: HeroVo, awakenLv: number, soarLv: number): Values {
  const sums: Values = {};
  for (let level = 1; level <= awakenLv; level++) {
    const { level_effect, layer_effect } = HeroAwakenDefinition.instance.find(job, level) ?? {};
    add(add(sums, level_effect), layer_effect);
  }
  // Awakening rows hold single gains and are summed, whereas a soaring row already holds the
  // total, so one row is enough.
  return soarLv ? add(sums, HeroAwakenSoarDefinition.instance.find(quality, soarLv)?.effect) : sums;
}
