/*
 * Shows a list of other players' gardens, each row with its owner, level and herbs, and lets the
 * player pick one to visit. The rows come from `yaoyuanList` in YaoyuanData, which is read anew at
 * each `show`. A row decides with `openBeds` how bright its cells and button are, and `visit`
 * applies the same test again before it asks the server. The garden itself reaches the window
 * through the event and the shared data, so the dialog simply hides after asking.
 */
import { Items } from '../../config/items';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_YAOYUAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, cards, rowList, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, list } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BossRender } from '../../widgets/goods/itemCells';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { restingButton } from '../../widgets/RestingButton';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { type GardenCard, openBeds, YaoyuanData } from './YaoyuanData';
import { YaoyuanEvent, YaoyuanGardenEvent } from './YaoyuanEvents';

const BARE = 100150 /* 这家药园已经没有… */;
const CELL_SCALE = 0.56;

const YaoyuanFjRenderSkin = skin(
  'YaoyuanFjRenderSkin',
  { width: 584, height: 114 },
  card('ground', {}),
  image({ source: 'ui_json.ui_53', x: 12, y: 14, width: 86, height: 86 }),
  image('pic', { x: 14, y: 16, width: 82, height: 82 }),
  label('ownerName', { look: 'onPaper', x: 112, y: 10, width: 184, fit: true }),
  label('gardenLevel', { look: 'noteOnPaper', x: 302, y: 13, width: 110, fit: true }),
  list('list', {
    x: 110,
    y: 46,
    scaleX: CELL_SCALE,
    scaleY: CELL_SCALE,
    layout: row({ hgap: 8 }),
    itemRenderer: () => BossRender,
  }),
  button('btn', { x: 434, y: 24, width: 136, textId: 1002409 /* 串门 */ }),
);

/** Another player's garden in the list, with the herbs that are ripe there. */
export class YaoyuanFjRender extends skinned(ListRenderer<GardenCard>, YaoyuanFjRenderSkin) {
  /**
   * Each bed gets a cell, even one that still grows and has 0 herbs. That keeps the index of a
   * cell equal to the place of its bed, so the places from `openBeds` can be matched with cells,
   * and `Items.herb + k` is the herb of bed k.
   */
  protected refresh(): void {
    const { pid, roleName, lv, outputList } = this.data;
    setHero1(this.pic, SingleRoleData.instance.getsingle(pid).pictureId);
    this.ownerName.text = roleName;
    this.gardenLevel.text = getLanguage(1002413 /* 药园{0}级 */, lv);
    const open = openBeds(this.data);
    this.list.dataProvider = outputList.map((num, k) =>
      Object.assign(ItemDefinition.instance.getVo(Items.herb + k), { num }),
    );
    // This must follow the new data provider, since it works on the list's cells. It sets the
    // brightness in both cases, so a cell that was faded before becomes clear again.
    for (const [k, cell] of this.list.cells.entries()) cell.alpha = open.includes(k) ? 1 : 0.4;
    this.ground.source = open.length ? cards.open : cards.done;
    this.btn.kind = open.length ? 'claim' : 'second';
    // The light lies between the face of the button and its text.
    const face = this.btn.caption.parent as Component;
    UIUtil.showMc(face, open.length ? 'yaoyuandianji' : '', { name: 'eff', x: 66, y: 31, scale: 0.8, index: 1 });
  }
}

const YaoyuanFjpanelSkin = skin(
  'YaoyuanFjpanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 756, textId: 1002412 /* 邻家药园 */ },
    rowList('bar', 'list', { y: 50, height: 604, layout: column({ vgap: 7 }), itemRenderer: () => YaoyuanFjRender }),
    restingButton('refreshBtn', { centerX: 0, bottom: 26, width: 220, kind: 'second', textId: 1002411 /* 换一批 */ }),
  ),
);

/** Lists the gardens that the player can visit. */
export class YaoyuanFjPanle extends skinned(Dialog, YaoyuanFjpanelSkin) {
  static get instance(): YaoyuanFjPanle {
    return single(YaoyuanFjPanle);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Rows read the owner's picture only while they refresh, so they are drawn again when `faces`
    // changes.
    this.watch(SingleRoleData.instance, ['faces'], () => this.list.dataProvider.refresh());
    this.refreshBtn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanGardenEvent()));
    // One listener serves all rows. Taps on a row outside its button do nothing.
    this.list.on(TAP, ({ target }: Touch) => {
      const row = closest(target, YaoyuanFjRender);
      if (row && target === row.btn) this.visit(row.data);
    });
  }

  /**
   * YaoyuanModule calls this for each new list, also while the dialog is open after a tap on the
   * refresh button.
   */
  override show(): void {
    super.show();
    this.list.dataProvider = YaoyuanData.instance.yaoyuanList;
    this.refreshBtn.rest();
  }

  /**
   * The button of a bare garden can still be tapped, so the refusal happens here. If `restrict`
   * were 10, herbs of 10, 0, 10 and 9 would count as bare, while a single bed with 11 would open
   * the garden.
   */
  private visit(garden: GardenCard): void {
    if (!openBeds(garden).length) {
      ErrorCode.addCode(BARE);
      return;
    }
    MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanEvent({ pid: Number(garden.pid), opens: true }));
    this.hide();
  }
}
