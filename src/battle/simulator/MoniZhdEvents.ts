import { event, push } from '../../core/mvc/events';
import type { MoniZhdInfoVo1 } from './MoniZhdData';

/** Asks for a fighter's values. */
export class MoniZhdHeroEvent extends event<{ heroId: number; lv: number; ext: object; type1: number }>(
  'war.MoniZhdHeroEvent',
) {}

/** The figures of all fighters after a simulated fight. */
export class MoniZhdChangeEvent extends push<{
  totalTime: number;
  atkResInfo?: MoniZhdInfoVo1[];
  defResInfo?: MoniZhdInfoVo1[];
}>('war.MoniZhdChangeEvent') {}
