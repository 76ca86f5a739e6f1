import { getLanguage } from '../../core/text/LanguageManager';
import { well } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';

const BAR_WIDTH = 400;

const FoesLeftSkin = skin(
  'FoesLeftSkin',
  { width: 640, height: 40, touchEnabled: false, touchChildren: false },
  well({ x: 108, width: 424, height: 40 }),
  image('hp', { source: '102_json.102_5', x: 120, y: 8, height: 24 }),
  label('says', { look: 'count', size: 20, x: 120, y: 6, width: BAR_WIDTH, align: 'center', fit: true }),
);

/** Shows after a lost fight how many percent of the foes' health were left. */
class FoesLeft extends skinned(View, FoesLeftSkin) {
  /** `dealt` is the damage of the player's heroes, if nothing else shows it. */
  show(left: number | undefined, dealt?: number): void {
    this.visible = left !== undefined;
    if (left === undefined) return;
    this.hp.width = (BAR_WIDTH * left) / 100;
    const done = dealt ? `${getLanguage(1008715 /* 总伤害{0} */, AutoUtil.getNumberStr1(dealt))} ` : '';
    this.says.text = done + getLanguage(1008709 /* 敌方还剩{0}%… */, left);
  }
}
export const foesLeft = part(FoesLeft);
