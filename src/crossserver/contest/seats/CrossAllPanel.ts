import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { BindUtil } from '../../../core/mvc/data';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { SCREEN } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { image } from '../../../engine/kit';
import { skin, skinned } from '../../../engine/skin';
import { CrossServiceData } from '../CrossServiceData';
import { SeatPhases } from '../rules';
import { CrossAllChaEvent } from '../SeatEvents';
import { CrossAllChangePanel } from './CrossAllChangePanel';
import { SeatMap } from './SeatMap';
import { SeatRanking } from './SeatRanking';

/** Milliseconds between two requests for the seats, while players fight for them. */
const POLL_INTERVAL = 10_000;

const CrossAllPanelSkin = skin(
  'CrossAllPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '240bg4_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
);

/**
 * The mountain of all game servers. For twenty minutes each evening, players fight for its seats. At other times it
 * shows the last holders.
 */
export class CrossAllPanel extends skinned(UIPanel, CrossAllPanelSkin) {
  private readonly map = new SeatMap();
  private readonly ranking = new SeatRanking();
  private shown?: UIPanel;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const seats = CrossServiceData.instance;
    // A new phase is asked for at once, whatever the player looks at.
    BindUtil.bindSetter(this.ask, seats, 'allType', this);
    this.display(seats, ['allUpdate'], this.choose);
    this.watch(seats, ['placeChange'], () => CrossAllChangePanel.instance.show());
  }

  override show(): void {
    super.show();
    this.ask();
  }
  override hide(): void {
    this.shown?.hide();
    this.shown = undefined;
    super.hide();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllChaEvent());
    if (CrossServiceData.instance.allType === SeatPhases.open) this.after(POLL_INTERVAL, () => this.ask(), 'poll');
  }

  private choose(): void {
    const { allType } = CrossServiceData.instance;
    if (!allType) return;
    const next = allType === SeatPhases.ranking ? this.ranking : this.map;
    if (next === this.shown) return;
    this.shown?.hide();
    this.shown = next;
    this.addChild(next);
    next.show();
  }
}
