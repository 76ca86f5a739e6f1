import { Common } from '../../core/Common';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIComponent } from '../../core/ui/UIComponent';
import { group, image, richLabel, scroller } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { keep, LiaoTianData } from './LiaoTianData';

const BAND_HEIGHT = 28;
/** Top of the board. It hangs between the player's money and a window's page, and in a fight below the clock. */
const [TOP, TOP_IN_FIGHT] = [70, 124];
/** The visible part of the text, inside the frame of the board. The frame leaves the player's level free. */
const VIEW = { x: 122, width: 396 };
/** Where each text begins to run. */
const START = 428;
const FRAME_BORDER = 14;

const LiaoTianXTPanelSkin = skin(
  'LiaoTianXTPanelSkin',
  { width: 640, height: BAND_HEIGHT, touchEnabled: false, touchChildren: false },
  image({
    source: 'kit_json.lacquer',
    x: VIEW.x - FRAME_BORDER,
    width: VIEW.width + 2 * FRAME_BORDER,
    height: BAND_HEIGHT,
  }),
  scroller(
    'bar',
    { ...VIEW, height: BAND_HEIGHT, horizontal: false, vertical: false, bars: false },
    group('view', { width: VIEW.width, height: BAND_HEIGHT }, richLabel('line', { look: 'note', y: 3 })),
  ),
);

/** Milliseconds in which the text runs 500 pixels. */
const RUNNING_TIME = 9000;

/** News that run across the screen one after another. */
export class LiaoTianXTPanel extends skinned(UIComponent, LiaoTianXTPanelSkin) {
  static get instance(): LiaoTianXTPanel {
    return single(LiaoTianXTPanel);
  }

  private isPlaying = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on('removed', () => {
      this.isPlaying = false;
      stopTweens(this.line);
    });
  }

  override onResizePanel(): void {}

  /** `markup` may contain texts of players, which have to be escaped. */
  override show(markup?: string): void {
    if (markup) keep(LiaoTianData.instance.lableList, markup);
    // The board lies below popups.
    if (!this.parent) Stage.instance.addChildAt(this, Stage.instance.getChildIndex(Common.instance.popLayer));
    super.show();
    this.play();
  }

  private play(): void {
    if (this.isPlaying) return;
    const next = LiaoTianData.instance.lableList.shift();
    this.isPlaying = next !== undefined;
    if (next === undefined) {
      this.hide();
      return;
    }
    this.y = SceneManager.instance.isFighting ? TOP_IN_FIGHT : TOP;
    this.line.markup = next;
    this.line.x = START;
    const width = this.line.textWidth;
    tween(this.line)
      .to({ x: -width }, RUNNING_TIME * (width / 500))
      .call(() => {
        this.isPlaying = false;
        this.play();
      });
  }
}
