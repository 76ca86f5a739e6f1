/*
 * Takes a new name from the player and sends it after local checks. confirm() reports the first
 * fault it finds; a name without faults goes to a TextCheck, which may take over and has send() as
 * its callback. The field follows the player's current name, and the card count follows both the
 * name and the bag.
 */
import { tuned } from '../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_SINGLEROLE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel, textInput } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { TextCheck } from '../../social/chat/sendRules';
import { iconOf } from '../../widgets/goods/itemCells';
import { SingleNameEvent } from './SingleRoleEvents';

const RENAMING_CARD = 110;
const Errors = { empty: 100186 /* 先取个名… */, noCard: 100187 /* 改名帖不… */, same: 100189 /* 这就是你… */ } as const;

/**
 * Counts letters below code 127 as 1 and others as 2, so "李ab" is 2 + 1 + 1 = 4 wide. Characters
 * made of two UTF-16 units, such as many emoji, are split and count 4.
 */
const widthOf = (name: string): number =>
  name.split('').reduce((sum, letter) => sum + (letter.charCodeAt(0) < 127 ? 1 : 2), 0);

const SingleNamePanelSkin = skin(
  'SingleNamePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 370, textId: 1003943 /* 更改名字 */, close: 'closeBtn' },
    // “江湖上，想以什么名字相称？”
    label('prompt', { look: 'onPaper', y: 62, left: 24, right: 24, textId: 1003944, align: 'center', fit: true }),
    textInput('txt', { x: 60, y: 104, width: 400, height: 56 }),
    // “消耗改名帖”
    label('priceLb', { look: 'noteOnPaper', x: 110, y: 196, width: 170, textId: 1003945, align: 'right', fit: true }),
    image('pic', { x: 290, y: 180, width: 52, height: 52 }),
    richLabel('count', { look: 'onPaper', x: 350, y: 193, width: 80 }),
    button('btn', { centerX: 0, bottom: 32, width: 208, textId: 1003941 /* 确定 */ }),
  ),
);

/** Lets the player choose a new name. This costs a renaming card. */
export class SingleNamePanel extends skinned(Dialog, SingleNamePanelSkin) {
  static get instance(): SingleNamePanel {
    return single(SingleNamePanel);
  }

  protected override lift = 80;
  private check!: TextCheck;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This limits the number of characters, while confirm() holds the width against the same
    // value. A Chinese name can thus fit the field and still be too long: with a limit of 12,
    // seven such characters are 14 wide.
    this.txt.maxChars = tuned(Tuning.nameLength);
    this.pic.source = iconOf(ItemDefinition.instance.getVo(RENAMING_CARD));
    this.check = new TextCheck(this, 3, (name) => this.send(name));
    this.btn.on(TAP, () => this.confirm());
    // A changed nickname rewrites the field. A change in the bag updates just the count, so it
    // doesn't wipe out what the player is typing.
    this.display(RoleData.instance, ['nickName'], this.refresh);
    this.watch(BagData.instance, ['update'], this.showCards);
  }

  /**
   * Without a name the popup stays shut. The argument only decides this; the text in the field
   * comes from RoleData.
   */
  override show(name: string | undefined): void {
    if (!name) return;
    super.show();
  }

  private refresh(): void {
    this.txt.text = RoleData.instance.nickName;
    this.showCards();
  }
  private showCards(): void {
    // The cards held against the price of 1.
    this.count.runs = AutoUtil.getCountStr(BagData.instance.getCount(RENAMING_CARD), 1);
  }

  private confirm(): void {
    const name = this.txt.text;
    // The order decides which message appears, as only the first fault is told. An unchanged name
    // is reported as such even if the player has no card either.
    const faults: [boolean, number][] = [
      [name === RoleData.instance.nickName, Errors.same],
      [!name, Errors.empty],
      [BagData.instance.getCount(RENAMING_CARD) < 1, Errors.noCard],
      [widthOf(name) > tuned(Tuning.nameLength), Codes.nameTooLong],
    ];
    const fault = faults.find(([isSo]) => isSo);
    if (fault) ErrorCode.addCode(fault[1]);
    else if (!this.check.takes(name)) this.send(name);
  }
  private send(name: string): void {
    MvcEventDispatcher.dispatch(UI_ID_SINGLEROLE, new SingleNameEvent({ name }));
  }
}
