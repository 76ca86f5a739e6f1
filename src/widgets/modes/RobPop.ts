/*
 * A dialog that shows whom the player is about to rob and what there is to gain. What is the same
 * for all victims, the three texts and the button's handler, is set once when the children are
 * created. What differs comes through `showVictim`, which can be called again for another victim.
 * A subclass supplies the texts and `rob`, and passes the victim's data on.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { powerWell, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../blocks';
import { BossRWRender } from '../goods/itemCells';
import { roleHead } from '../heroes/RoleHead1';
import { vipBadge } from '../vipBadge';

const RobPopSkin = skin(
  'RobPopSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 416, title: 'title', close: 'btn1' },
    roleHead('head', { x: 40, y: 52 }),
    image('vip', { x: 50, y: 136, width: 74, height: 42, touchEnabled: false }),
    label('nameLb', { look: 'headingOnPaper', size: 24, x: 162, y: 60, width: 320, fit: true }),
    powerWell('zdl', { x: 158, y: 100 }),
    label('jt', { look: 'noteOnPaper', x: 162, y: 146, width: 320, fit: true }),
    label('note', { look: 'noteOnPaper', x: 40, y: 182, width: 440, align: 'center' }),
    strip('bar', 'list', { x: 20, y: 204, width: 480, height: 116, padding: 12, itemRenderer: () => BossRWRender }),
    button('robBtn', { centerX: 0, bottom: 26, width: 240, height: 72 }),
  ),
);

interface Victim {
  name: string;
  country?: string;
  /** The portrait. */
  picture: number;
  power: number;
  level?: number;
  vip?: number;
  /** The goods that can be robbed. */
  loot: string;
  /** How many times the player can get these goods. */
  share?: number;
}

/** Another player's boat or mine: the owner, the owner's power, and the goods to rob. */
export abstract class RobPop extends skinned(Dialog, RobPopSkin) {
  /** Ids of three texts: the title, the heading of the goods, and the button. */
  protected abstract readonly words: readonly [title: number, note: number, act: number];
  /**
   * Called after a tap on the button, when the dialog has already been told to hide.
   */
  protected abstract rob(): void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `words` is read here only, so a subclass must have it ready by now, and later changes don't
    // reach the labels.
    const [title, note, act] = this.words.map((id) => getLanguage(id));
    this.title.text = title;
    this.note.text = note;
    this.robBtn.text = act;
    // Added here and not in `showVictim`, where each further victim would add a handler and one
    // tap would rob several times.
    this.robBtn.on(TAP, () => {
      // Goes first, so that this call can't come after something that `rob` opens.
      this.hide();
      this.rob();
    });
  }

  protected showVictim({ name, country, picture, power, level = 0, vip = 0, loot, share }: Victim): void {
    this.head.sex = picture;
    this.head.lv = level;
    // A missing level counts as 0, and then the head is told not to show it.
    this.head.showLv(level > 0);
    // Clears the badge when `vip` is 0 or missing, or that of the previous victim would stay.
    this.vip.source = vip ? vipBadge(vip) : undefined;
    this.nameLb.text = name;
    // Without a country the phrase is skipped, as it would have nothing to fill its gap.
    this.jt.text = country && getLanguage(1002244 /* 来自{0} */, country);
    this.zdl.text = powerText(power);
    // Drops goods of which nothing is left to take: amounts of 3, 0 and 5 give two cells.
    this.list.dataProvider = getRewards(loot, share).filter(({ num }) => num > 0);
  }
}
