import { Functions } from '../../config/functions';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { assign } from '../../engine/assign';
import { visit } from '../../widgets/visit';
import { ShenChongData } from './ShenChongData';
import { ShenChongDefinition } from './tables';

/** Opens the pets' window with the first pet, if pets are open. */
export function visitPets(): void {
  if (!mayEnter(Functions.pets)) return;
  const [[first]] = ShenChongDefinition.instance.getGroup();
  assign(ShenChongData.instance, { anNiu2: first, anNiu3: 1 });
  visit(`1,${UI_ID_SHENCHONG},0`);
}
