import { getLanguage } from '../../core/text/LanguageManager';
import { UIComponent } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';

/** Taps that follow each other as fast as that count together. */
const BURST = 1500;
/** Height of its middle: above what is raised, and below the strip of heroes. */
const Y = 384;
const [SWELLS, SETTLES] = [1.25, 160];

const PowerGainSkin = skin(
  'PowerGainSkin',
  { width: 640, height: 48, touchEnabled: false, touchChildren: false },
  label('gain', { look: 'title', size: 34, color: '#9dff5a', x: 20, y: 0, width: 600, align: 'center' }),
);

/** In a window, what the line-up has gained by the last taps: a single step may be too small to be seen. */
export class PowerGain extends skinned(UIComponent, PowerGainSkin) {
  static get instance(): PowerGain {
    return single(PowerGain);
  }

  private sum = 0;

  override onResizePanel(): void {}

  add(gain: number): void {
    if (gain <= 0 || !UIManager.instance.hasWindow) return;
    this.sum = (this.parent ? this.sum : 0) + gain;
    Stage.instance.addChild(this);
    this.gain.text = getLanguage(1008708 /* 战力+{0} */, AutoUtil.getNumberStr(this.sum, true));
    this.pivot.set(320, 24);
    this.position.set(320, Y);
    stopTweens(this.scale);
    this.scale.set(SWELLS);
    tween(this.scale).to({ x: 1, y: 1 }, SETTLES);
    this.after(BURST, () => this.removeFromParent(), 'end');
  }
}
