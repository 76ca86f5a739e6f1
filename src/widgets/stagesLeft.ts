import { getLanguage } from '../core/text/LanguageManager';
import { RoleData } from '../player/RoleData';

/** Tells below what is shut how many victories open it; nothing once they are won. */
export function stagesLeft(stage: number): string {
  const stages = RoleData.instance.stagesTo(stage);
  return stages > 0 ? getLanguage(1013840 /* 还差{0}关 */, stages) : '';
}
