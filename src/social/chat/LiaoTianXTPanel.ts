import { Common } from '../../core/Common';
import { SceneManager } from '../../core/ui/SceneManager';
import { HEADER } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { group, image, richLabel, scroller } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { keep, LiaoTianData } from './LiaoTianData';

const BAND_HEIGHT = 30;
/**
 * Top of the board. On the main screen it hangs below the player's money and above the first icons, and in a window
 * above the page, whose title it would cover.
 */
const BELOW_MONEY = 82;
const ABOVE_PAGE = HEADER - BAND_HEIGHT;
/** Width of the visible part of the text, inside the frame of the board. */
const VIEW_WIDTH = 428;
const FRAME_BORDER = 14;

const LiaoTianXTPanelSkin = skin(
  'LiaoTianXTPanelSkin',
  { width: 640, height: BAND_HEIGHT, touchEnabled: false, touchChildren: false },
  image({
    source: 'kit_json.lacquer',
    x: 106 - FRAME_BORDER,
    width: VIEW_WIDTH + 2 * FRAME_BORDER,
    height: BAND_HEIGHT,
  }),
  scroller(
    'bar',
    { x: 106, height: BAND_HEIGHT, width: VIEW_WIDTH, horizontal: false, vertical: false, bars: false },
    group('view', { width: VIEW_WIDTH, height: BAND_HEIGHT }, richLabel('line', { look: 'note', y: 4 })),
  ),
);

/** Milliseconds in which the text runs 500 pixels. */
const RUNNING_TIME = 9000;
/** Milliseconds between two checks whether a fight or a window has come. */
const CHECK_INTERVAL = 100;

/** News that run across the screen one after another. */
export class LiaoTianXTPanel extends skinned(UIComponent, LiaoTianXTPanelSkin) {
  static get instance(): LiaoTianXTPanel {
    return single(LiaoTianXTPanel);
  }

  private isPlaying = false;
  /** The text that runs just now. */
  private news?: string;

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
    // The fight's clock and the opponent stand in the board's place. So the text waits until the next news after it.
    if (SceneManager.instance.isFighting) return;
    this.hang();
    // The board lies below popups.
    if (!this.parent) Stage.instance.addChildAt(this, Stage.instance.getChildIndex(Common.instance.popLayer));
    super.show();
    this.repeat(CHECK_INTERVAL, () => (SceneManager.instance.isFighting ? this.giveWay() : this.hang()));
    this.play();
  }

  private hang(): void {
    this.y = UIManager.instance.hasWindow ? ABOVE_PAGE : BELOW_MONEY;
  }

  private giveWay(): void {
    if (this.news) LiaoTianData.instance.lableList.unshift(this.news);
    this.hide();
  }

  private play(): void {
    if (this.isPlaying) return;
    const next = LiaoTianData.instance.lableList.shift();
    this.news = next;
    this.isPlaying = next !== undefined;
    if (next === undefined) {
      this.hide();
      return;
    }
    this.line.markup = next;
    this.line.x = VIEW_WIDTH;
    const width = this.line.textWidth;
    tween(this.line)
      .to({ x: -width }, RUNNING_TIME * (width / 500))
      .call(() => {
        this.isPlaying = false;
        this.play();
      });
  }
}
