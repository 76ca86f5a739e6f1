import { lacquer } from '../core/ui/style';
import { TAP } from '../engine/component';
import { image, list, tile } from '../engine/kit';
import { bundle } from '../engine/skin';
import { Answered } from '../widgets/Answered';
import { sceneSign } from '../widgets/SceneSign';
import type { MainScenePanel } from './MainScenePanel';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';
import { GuideData } from './tutorial/GuideData';

const STALL = { width: 78, height: 84 };
/** Most stalls in a row of the market. */
const MOST_IN_ROW = 8;
/** Pixels between two stalls. */
const STAND_GAP = 24;
/** The market's id among the icons, whose red dots are never held back by those of other buttons. */
const PLACE = '0.market';
const BOARD_PADDING = 14;
const GAP = 8;

/** The shade under the market's board, over the rest of the screen. */
export const marketShade = image('marketShade', {
  source: 'kit_json.shade',
  left: 0,
  right: 0,
  height: 2000,
  alpha: 0.8,
  touchEnabled: false,
  visible: false,
});

export const marketParts = bundle(
  sceneSign('marketBtn', { up: '2_json.market', textId: 1009303 /* 集市 */, ...STALL, visible: false }),
  lacquer(
    'board',
    { visible: false },
    list('stalls', { centerX: 0, y: BOARD_PADDING, itemRenderer: () => TopIconRender }),
  ),
);

/** The market. Its one icon holds all offers that cost money, so that the rows have room for games and free gifts. */
export class Market {
  constructor(private screen: MainScenePanel) {
    screen.stalls.dataProvider = TopIconData.instance.stalls;
    screen.watch(Answered.instance, ['update'], () => this.showNote());
    screen.marketBtn.on(TAP, (tap) => {
      tap.stopPropagation();
      Answered.instance.add(PLACE);
      this.show(!screen.board.visible);
    });
  }

  /** Closes the market after any tap. */
  close(): void {
    this.show(false);
  }

  private show(isOpen: boolean): void {
    const { board, marketShade } = this.screen;
    board.visible = marketShade.visible = GuideData.instance.isBrowsing = isOpen;
  }

  private showNote(): void {
    const waits = TopIconData.instance.stalls.some(({ status }) => status === 1);
    this.screen.marketBtn.note.visible = Answered.instance.calls(PLACE, waits);
  }

  /** Puts the market's icon at a place, and shows the present stalls below it. */
  update(x: number, y: number): void {
    const { marketBtn, board, stalls } = this.screen;
    const icons = TopIconData.instance.stalls;
    stalls.dataProvider.refresh();
    marketBtn.visible = icons.length > 0;
    if (!icons.length) this.close();
    // Another icon takes this place, and a tap may still be meant for it.
    if (x !== marketBtn.x || y !== marketBtn.y) marketBtn.holdTaps();
    marketBtn.position.set(x, y);
    this.showNote();
    board.y = y + STALL.height + 4;
    const rows = Math.ceil(icons.length / MOST_IN_ROW);
    board.height = rows * (STALL.height + GAP) - GAP + 2 * BOARD_PADDING;
    stalls.layout = tile({ rnum: rows, hgap: rows > 1 ? STAND_GAP : -10, vgap: GAP });
  }
}
