import { getLanguage } from '../core/text/LanguageManager';
import { RoleData } from '../player/RoleData';

/** Tells how many victories open something, such as "还差3关". Empty if it is open. */
export function stagesLeft(stage: number): string {
  const stages = RoleData.instance.stagesTo(stage);
  return stages > 0 ? getLanguage(1013840 /* 还差{0}关 */, stages) : '';
}
