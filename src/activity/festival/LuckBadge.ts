import { getLanguage } from '../../core/text/LanguageManager';
import { UIPanel } from '../../core/ui/UIComponent';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { ChinaHdData } from './ChinaHdData';

const LuckBadgeSkin = skin(
  'LuckBadgeSkin',
  { width: 96, height: 112, touchEnabled: false, touchChildren: false },
  image({ source: 'cards_json.face', width: 96, height: 112 }),
  label('luck', { look: 'warningOnPaper', size: 17, x: 8, y: 36, width: 80, align: 'center' }),
);

/** The card that a climber carries, above the foes whom it weakens. */
export class LuckBadge extends skinned(UIPanel, LuckBadgeSkin) {
  override onResizePanel(): void {
    this.position.set(532, 236);
  }

  override show(): void {
    super.show();
    this.luck.text = getLanguage(1005834 /* 敌方削弱 {0}… */, ChinaHdData.instance.pzNum * 5);
    this.scale.set(1.6);
    tween(this.scale).wait(600).to({ x: 1, y: 1 }, 300);
  }
}
