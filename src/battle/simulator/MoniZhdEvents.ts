import { event, push } from '../../core/mvc/events';
import type { MoniZhdInfoVo1 } from './MoniZhdData';

/** Asks what a fighter of a side can do. */
export class MoniZhdHeroEvent extends event<{ heroId: number; lv: number; ext: object; type1: number }>(
  'war.MoniZhdHeroEvent',
) {}

/** What everybody did in the fight that was asked for. */
export class MoniZhdChangeEvent extends push<{
  totalTime: number;
  atkResInfo?: MoniZhdInfoVo1[];
  defResInfo?: MoniZhdInfoVo1[];
}>('war.MoniZhdChangeEvent') {}
