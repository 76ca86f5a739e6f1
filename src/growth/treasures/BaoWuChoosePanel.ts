/*
 * Lists the treasures that a hero does not wear and asks the server to put the chosen one into a
 * slot. The panel is a single instance: `show` stores hero and slot in it, the rows read the hero
 * from there to find out which treasures are blocked, and `choose` sends both along with the
 * treasure's id. `BaoWuData` is not touched here; it changes when the command for `BaoWuEvent`
 * handles the reply.
 */
import { UI_ID_BAOWU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { PICKER_ROW, Picker, picker, showWearer, unfitNote, wearer } from '../../widgets/bags/Picker';
import { tint } from '../../widgets/goods/itemCells';
import { BaoWuPic } from './BaoWuCells';
import { BaoWuData } from './BaoWuData';
import { BaoWuEvent } from './BaoWuEvents';
import type { BaoWuVo } from './tables';

const BaoWuChooseRenderSkin = skin(
  'BaoWuChooseRenderSkin',
  PICKER_ROW,
  card({}),
  part(BaoWuPic)('pic', { x: 8, y: 8 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 14, width: 190, fit: true }),
  label('lv', { look: 'noteOnPaper', x: 118, y: 48, width: 190, fit: true }),
  label('zdl', { look: 'noteOnPaper', x: 118, y: 76, width: 190, fit: true }),
  wearer('noteBg', 'quality', 'notePic', 'noteLv'),
  button('btn', { x: 408, y: 25, width: 132, textId: 1005115 /* 佩戴 */ }),
  unfitNote('taken', 1005118 /* 先卸下同类宝物 */),
);

/** A treasure that the hero could wear, and its present wearer. A hero wears at most one of each kind. */
export class BaoWuChooseRender extends skinned(ListRenderer<BaoWuVo>, BaoWuChooseRenderSkin) {
  protected refresh(): void {
    const treasure = this.data;
    this.pic.data = treasure;
    this.nameLb.text = treasure.name;
    tint(this.nameLb, treasure.quality);
    this.lv.text = treasure.getStage();
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${treasure.getZdl()}`;
    // The `false` switches off the rule about an empty bag. If other heroes wear all the
    // treasures, the bag is empty, and the default would block each row although this hero could
    // still take those treasures over.
    const isTaken = BaoWuData.instance.hasSameType(BaoWuChoosePanel.instance.hid, treasure.type, false);
    this.btn.visible = !isTaken;
    this.taken.visible = isTaken;
    showWearer(this.noteBg, isTaken ? undefined : RoleData.instance.getHero(treasure.belongPid));
  }
}

const BaoWuChoosePanelSkin = skin(
  'BaoWuChoosePanelSkin',
  SCREEN,
  picker(() => BaoWuChooseRender, 1005119 /* 选择宝物 */),
);

const NOTHING = 1005122 /* 没有可以佩戴的宝… */;

/** Lets the player choose a treasure for a hero's slot: `BaoWuChoosePanel.instance.show(hero, slot)`. */
export class BaoWuChoosePanel extends skinned(Picker<BaoWuVo>, BaoWuChoosePanelSkin) {
  static get instance(): BaoWuChoosePanel {
    return single(BaoWuChoosePanel);
  }

  protected override lift = 60;
  hid = 0;
  private pos = 0;

  override show(hero: number, slot: number): void {
    // Both are stored before the list is filled, as the rows read `hid` when they are drawn. If
    // there is nothing to offer, the panel stays closed and the player gets a message.
    this.hid = hero;
    this.pos = slot;
    const treasures = BaoWuData.instance.getOnBaowus(hero);
    if (!treasures.length) {
      ErrorCode.addLanguage(getLanguage(NOTHING));
      return;
    }
    super.show();
    this.fill(treasures);
  }

  protected choose({ id: bid }: BaoWuVo): void {
    MvcEventDispatcher.dispatch(UI_ID_BAOWU, new BaoWuEvent({ bid, hid: this.hid, pos: this.pos }));
  }
}
