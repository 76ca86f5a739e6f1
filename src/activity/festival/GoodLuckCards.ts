import { getRewards } from '../../config/formats/rewards';
import { turnOver } from '../../core/anim/turnOver';
import { UI_ID_GOODLUCK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { cover } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { type ItemRecord, rewardCell } from '../../widgets/goods/itemCells';
import { ActivityData } from '../hub/ActivityData';
import { GoodLuckData } from './GoodLuckData';
import { GoodLuckRWEvent } from './GoodLuckEvents';

export const CARD = { width: 134, height: 152 };
const MIDDLE = { x: CARD.width / 2, y: CARD.height / 2 };
const BACK_PICTURES = 5;
/** Places of the cards: three above, two beside the middle, three below. */
const places = [
  [89, 281],
  [262, 281],
  [426, 281],
  [89, 443],
  [426, 443],
  [89, 605],
  [426, 605],
  [89, 767],
  [262, 767],
  [426, 767],
];

/** The item that the goods bring. A prize that can't be won any more has a grey frame and no light. */
export function prizeOf({ reward }: ShopVo, isLeft: boolean): ItemRecord {
  const [item] = getRewards(reward);
  return isLeft ? item : assign(item, { quality: 0 });
}

const GoodLuckRenderSkin = skin(
  'GoodLuckRenderSkin',
  { ...CARD, touchChildren: false },
  image('img', { source: 'cards_json.face', ...CARD }),
  rewardCell('cell', { x: 22, y: 31 }),
  image('back', { ...CARD }),
);

/** A card of the game. It shows its back while it can be turned, and later its prize. */
export class LuckCard extends skinned(
  ListRenderer<{ offset: number; goods: ShopVo; kind: number }>,
  GoodLuckRenderSkin,
) {
  protected refresh(): void {
    const { offset, goods, kind } = this.data;
    const isLeft = GoodLuckData.instance.isLeft(kind, goods);
    this.cell.data = prizeOf(goods, isLeft);
    this.back.source = `cards_json.back${(offset % BACK_PICTURES) + 1}`;
    this.back.visible = isLeft;
    UIUtil.showMcFlash(this, isLeft ? 'chinaGuang' : '', { ...MIDDLE, name: 'light' });
  }
}

const GoodLuckPanelSkin = skin(
  'GoodLuckPanelSkin',
  SCREEN,
  cover(),
  // “选一张，试试手气”
  label('tit1', { look: 'heading', size: 34, x: 60, y: 196, width: 520, align: 'center', textId: 1006905 }),
  group('cards', { ...SCREEN, touchThrough: true }),
);

/** Ten cards, of which the player has paid for one. It makes no difference which card the player turns. */
export class GoodLuckPanel extends skinned(Dialog, GoodLuckPanelSkin) {
  static get instance(): GoodLuckPanel {
    return single(GoodLuckPanel);
  }

  private kind = 0;
  private hall = 0;
  private isTurning = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cards.on(TAP, ({ target }: Touch) => {
      const card = closest(target, LuckCard);
      if (card) this.choose(card);
    });
    this.watch(GoodLuckData.instance, ['update'], this.turned);
  }

  /** Deals the cards, each time it opens. */
  override show(kind: number, hall: number): void {
    this.kind = kind;
    this.hall = hall;
    this.isTurning = false;
    super.show();
    const prizes = ShopDefinition.instance.getShopBuyType(hall).map((goods, offset) => ({ offset, goods, kind }));
    for (const card of this.cards.removeChildren()) card.destroy({ children: true });
    for (const [x, y] of places) {
      const [prize] = prizes.splice(Math.floor(Math.random() * prizes.length), 1);
      if (!prize) break;
      const card = this.cards.addChild(new LuckCard());
      card.data = prize;
      card.position.set(x, y);
    }
  }

  /** A tap between the cards doesn't close the popup. The player only has to choose one. */
  protected override dismiss(): void {}

  private choose(card: LuckCard): void {
    const { goods, kind } = card.data;
    if (this.isTurning) return;
    if (!GoodLuckData.instance.isLeft(kind, goods)) {
      ShowRewardPanel.instance.show(getRewards(goods.reward)[0]);
      return;
    }
    this.isTurning = true;
    const empty = () => {
      card.back.visible = false;
      card.cell.visible = false;
    };
    turnOver(card, empty).call(() =>
      MvcEventDispatcher.dispatch(UI_ID_GOODLUCK, new GoodLuckRWEvent({ kind: this.kind })),
    );
  }

  /**
   * Closes the popup if the player has got the prize, or the event is over. If the server has refused, the cards are
   * dealt again.
   */
  private turned(): void {
    const { kind, hall } = this;
    const isWaiting = GoodLuckData.instance.of(kind)?.drawNum && ActivityData.instance.getActState([hall]);
    if (!isWaiting) this.hide();
    else if (this.isTurning) this.show(kind, hall);
  }
}
