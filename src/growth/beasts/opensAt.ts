import { FunDefinition } from '../../config/tables/FunDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { beastGate } from './rules';

/** The stage that opens a beast, as a text. */
export const opensAt = (beast: number): string =>
  getLanguage(1004045 /* {0}关 */, FunDefinition.instance.find(beastGate(beast))!.condition.split('_')[1]);
