/*
 * Shows the popup for a boat that has come home, with its goods and the robberies on its way.
 * `show` fills in what the boat itself tells, empties the lists and asks the server for the rest.
 * The answer arrives through `BoatData`, where a change of `rewards` makes `tell` fill the lists.
 * Closing the popup sends the event that unloads the boat, so there is no way to close it and
 * leave the goods on board.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { inColor } from '../../config/formats/logValues';
import { Periods } from '../../config/periods';
import { UI_ID_BOAT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { heading, paperInner, SCREEN, scrollList } from '../../core/ui/style';
import { button, image, label, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { nameGrade } from '../../widgets/modes/grades';
import { BoatData, type Note } from './BoatData';
import { BoatDrawEvent, BoatInquireEvent } from './BoatEvents';
import { sceneOf } from './BoatSelectPanel';
import type { BoatVo } from './tables';

const ROBBER_COLOR = '#008228';

const BoatDrawRenderSkin = skin(
  'BoatDrawRenderSkin',
  { width: 496, height: 30, touchEnabled: false, touchChildren: false },
  richLabel('robbery', { look: 'noteOnPaper', width: 496, align: 'center', fit: true }),
);

/** A robbery of the boat, with the time and the robber's name. */
class BoatDrawRender extends skinned(ListRenderer<Note>, BoatDrawRenderSkin) {
  /**
   * The name is escaped before `inColor` wraps it, so only the colour's own markup takes effect in
   * the line. `time` is in milliseconds, unlike the boat's times in seconds.
   */
  protected refresh(): void {
    const { time, name } = this.data;
    const robber = inColor(ROBBER_COLOR, escapeMarkup(name));
    this.robbery.markup = getLanguage(1002229 /* {0} {1}劫… */, TimeUtil.getTimeString2(time), robber);
  }
}

/**
 * The note that nothing was lost and the list of robberies share the same sheet of paper and
 * overlap. `tell` shows the note only while the list is empty.
 */
const BoatDrawPanelSkin = skin(
  'BoatDrawPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 648, textId: 1002232 /* 商船到岸 */, close: 'closeBtn' },
    image('roleImg', { x: 156, y: 50, width: 272, height: 141, touchEnabled: false }),
    image('bonusSign', { x: 156, y: 46, width: 60, height: 60, touchEnabled: false }),
    label('nameLb', { look: 'headingOnPaper', size: 24, y: 200, left: 32, right: 32, align: 'center' }),
    paperInner(
      { y: 238, height: 136 },
      // “一路顺风，什么都没少”
      label('note', { look: 'noteOnPaper', left: 20, right: 20, centerY: 0, align: 'center', textId: 1002230 }),
      scrollList('bar', 'noteList', {
        x: 28,
        y: 12,
        width: 496,
        height: 112,
        layout: column({ vgap: 0 }),
        itemRenderer: () => BoatDrawRender,
      }),
    ),
    heading('countLb1', { y: 384, textId: 1002231 /* 带回的货物 */ }),
    strip('bar1', 'list', { x: 20, y: 422, width: 544, height: 122, padding: 14, itemRenderer: () => BossRWRender }),
    button('btn1', { centerX: 0, bottom: 28, width: 240, height: 72, textId: 1006001 /* 领取 */ }),
  ),
);

/** Shows that the player's boat has come home. A tap anywhere closes the popup and unloads the boat. */
export class BoatDrawPanel extends skinned(Dialog, BoatDrawPanelSkin) {
  static get instance(): BoatDrawPanel {
    return single(BoatDrawPanel);
  }

  /**
   * The button has no tap handler of its own in this class. As a closing part it leads to
   * `dismiss`, where the goods are claimed.
   */
  protected override closeParts = ['btn1'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BoatData.instance, ['rewards'], this.tell);
  }

  override show({ type, name }: BoatVo): void {
    super.show();
    const bonus = HdAddData.instance.getState1(Periods.boats);
    this.roleImg.source = sceneOf(type);
    // Without a running bonus the source is left empty, which also removes the sign of an earlier
    // boat from this shared popup.
    this.bonusSign.source = bonus && `253_json.${bonus.label}`;
    nameGrade(this.nameLb, type, name);
    // The popup is a single instance, so it still holds the lists of the last boat. They are
    // cleared, and the note stays hidden until the answer shows whether there were robberies.
    this.list.dataProvider = [];
    this.noteList.dataProvider = [];
    this.note.visible = false;
    MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatInquireEvent());
  }

  private tell(): void {
    const { noteLists, rewards } = BoatData.instance;
    // With two robberies the note is hidden and the list has two rows; with none the note appears
    // above an empty list.
    this.note.visible = !noteLists.length;
    this.noteList.dataProvider = [...noteLists];
    this.list.dataProvider = rewards;
  }

  protected override dismiss(): void {
    super.dismiss();
    // While this request is waiting for its answer, `BoatModule` does not open the popup again,
    // even if `rewardVo` is set once more.
    MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatDrawEvent());
  }
}
