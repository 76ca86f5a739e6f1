import { ListRenderer } from '../core/ui/ListRenderer';
import { redDot } from '../core/ui/style';
import { image } from '../engine/image';
import { label } from '../engine/label';
import { skin, skinned } from '../engine/skin';
import { ease, stopTweens, tween } from '../engine/tween';

const SIGN = { x: 16, y: 18, width: 72, height: 72 };
const QUIET = '#fff6dc';
const CHOSEN = '#4a2412';

export const HuoDongBtnRenderSkin = skin(
  'HuoDongBtnRenderSkin',
  { width: 104, height: 126, touchChildren: false },
  image('bg', { source: 'kit_json.niche', y: 0, width: 104, height: 120, visible: false }),
  image('pic', SIGN),
  label('nameLb', { size: 20, x: 6, y: 92, width: 92, align: 'center', fit: true }),
  redDot('pic1', { right: 4, top: 8 }),
);

/** A tab that is a picture with its name, on a strip of lacquer: the chosen one grows and stands on paper. */
export abstract class PictureTab extends skinned(ListRenderer<any>, HuoDongBtnRenderSkin) {
  private isChosen = false;

  choose(isChosen: boolean): void {
    this.nameLb.setLooks({ color: isChosen ? CHOSEN : QUIET, stroke: isChosen ? 0 : 2 });
    this.bg.visible = isChosen;
    if (isChosen === this.isChosen) return;
    this.isChosen = isChosen;
    const scale = isChosen ? 1.2 : 1;
    const [x, y] = [SIGN.x - (SIGN.width * (scale - 1)) / 2, SIGN.y - SIGN.height * (scale - 1)];
    stopTweens(this.pic);
    tween<typeof this.pic>(this.pic).to(
      { x, y, scaleX: scale, scaleY: scale },
      isChosen ? 160 : 100,
      isChosen ? ease.backOut : ease.quadOut,
    );
  }
}
