import { getLanguage } from '../../core/text/LanguageManager';
import { UIPanel } from '../../core/ui/UIComponent';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { ChinaHdData } from './ChinaHdData';
import { climbersLuck } from './rules';

const deeds: Record<number, number> = {
  1: 1016600 /* 破阵 敌方弱{0… */,
  2: 1016601 /* 壮军 全队强{0… */,
  3: 1016602 /* 先声 开场放绝技 */,
  4: 1016603 /* 福星 福签×{0… */,
  5: 1016604 /* 大吉 绝技+福签… */,
};
/** The name of a card's face, and what it does. */
export function wordsOf(face: number): string {
  const { weaker, stronger, slips } = climbersLuck[face];
  return getLanguage(deeds[face], weaker ?? stronger ?? slips ?? '');
}

const LuckBadgeSkin = skin(
  'LuckBadgeSkin',
  { width: 122, height: 140, touchEnabled: false, touchChildren: false },
  image('face', { width: 122, height: 140 }),
  label('luck', { look: 'warningOnPaper', size: 16, x: 4, y: 82, width: 114, align: 'center' }),
);

/** The card that a climber carries into the fight. */
export class LuckBadge extends skinned(UIPanel, LuckBadgeSkin) {
  override onResizePanel(): void {
    this.position.set(510, 212);
  }

  override show(): void {
    super.show();
    const { pzNum } = ChinaHdData.instance;
    this.face.source = `cards_json.luck${pzNum}`;
    this.luck.text = wordsOf(pzNum);
    this.scale.set(1.6);
    tween(this.scale).wait(600).to({ x: 1, y: 1 }, 300);
  }
}
