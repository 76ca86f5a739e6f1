/*
 * Lets the player pick one hero out of a box, with a card for each. The method show keeps the box
 * and lists its contents, a tap on a card asks a question through Alert, and a yes runs invite,
 * which dispatches the use of the box with the hero's position in the list. The hero to be
 * replaced is settled when the question is asked and handed on to invite, so the answer applies to
 * the one named. Whether a box fits is for isFor to tell, as show does not check it.
 */
import { getRewards } from '../../config/formats/rewards';
import { ConfigManager } from '../../config/loading/ConfigManager';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, PADDING, SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, label, list, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagUseEvent2 } from '../../player/bag/BagEvents';
import { type HeroVo, heroesIn } from '../../player/hero/HeroVo';
import { takeOver } from '../../player/lineUp/choosePlace';
import { bestPlaceOf, type Joiner } from '../../player/lineUp/joiners';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { tint } from '../../widgets/goods/itemCells';
import { skillText } from '../../widgets/heroes/heroTexts';

const CARD = { width: 288, height: 372 };
/**
 * Four cards make two rows, which take 58 + 2 * 372 and a gap out of the popup's height of 840. A
 * third row would not fit.
 */
const GUESTS = 4;

const GuestSkin = skin(
  'GuestSkin',
  { ...CARD, touchChildren: false },
  card({}),
  group('stage', { width: CARD.width, height: 240 }),
  label('gain', { look: 'gainOnPaper', x: 12, y: 8, width: 264, align: 'center', fit: true }),
  label('nameLb', { look: 'headingOnPaper', x: 12, y: 246, width: 264, align: 'center', fit: true }),
  label('job', { look: 'noteOnPaper', x: 12, y: 282, width: 264, align: 'center', fit: true }),
  label('intro', { look: 'noteOnPaper', x: 16, y: 308, width: 256, align: 'center', lineSpacing: 2 }),
);

/** A hero on the invitation. */
export class Guest extends skinned(ListRenderer<HeroVo>, GuestSkin) {
  protected refresh(): void {
    const { pic, name, quality, intro } = this.data;
    UIUtil.showMc(this.stage, `${pic}_l`, { name: 'figure', x: 144, y: 236, scale: 0.36 });
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.job.text = ConfigManager.instance.getHeroJobTypeRange(this.data);
    this.intro.text = intro;
    // Without a place for the hero, or with a gain of 0, the line above the figure stays empty.
    const { gain } = bestPlaceOf(this.data) ?? {};
    this.gain.text = gain ? getLanguage(1008708 /* 战力+{0} */, AutoUtil.getNumberStr(Math.floor(gain), true)) : '';
  }
}

const InvitationSkin = skin(
  'InvitationSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 840, textId: 1009304 /* 请谁同行？ */ },
    list('guests', {
      x: PADDING,
      y: 58,
      itemRenderer: () => Guest,
      layout: tile({ cnum: 2, hgap: GAP, vgap: GAP }),
    }),
  ),
);

/**
 * Asks whether to take the guest, and tells what he can do, and would do for the line-up at once: it can't be undone.
 */
function questionFor(guest: HeroVo, { before, gain = 0 }: Partial<Joiner> = {}): string {
  const { name, skill_hero } = guest;
  // Parts that are missing drop out before joining, so without a hero to replace there is no blank
  // paragraph between the skill and the closing question.
  return [
    skillText(skill_hero),
    before && getLanguage(1010203 /* 接过{0}的一切… */, before.name, AutoUtil.getNumberStr1(gain)),
    getLanguage(1009305 /* 请{0}同行？其… */, name),
  ]
    .filter(Boolean)
    .join('\n\n');
}

/** An open invitation: of several heroes one will come. `Invitation.instance.show(box)` */
export class Invitation extends skinned(Dialog, InvitationSkin) {
  static get instance(): Invitation {
    return single(Invitation);
  }

  /**
   * Set by show, and needed by invite to name the item that is used.
   */
  private box!: ItemVo;

  /** An invitation is for boxes that hold nothing but heroes, as many as it has places for. */
  static isFor({ reward }: ItemVo): boolean {
    // Comparing the two counts rules out mixed boxes: 3 heroes and 1 other item give 3 against 4,
    // so the box does not qualify. A box without heroes fails at the first test.
    const { length } = heroesIn(reward);
    return length > 0 && length <= GUESTS && getRewards(reward).length === length;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.guests.on(TAP, ({ target }: Touch) => {
      // The tap may land beside the cards, in which case there is no guest and nothing is asked.
      const guest = closest(target, Guest)?.data;
      if (!guest) return;
      // Looked up once per tap. The question and the later takeover share this result, even if the
      // line-up changes while the question is open.
      const place = bestPlaceOf(guest);
      Alert.instance.show(questionFor(guest, place), () => this.invite(guest, place?.before));
    });
  }

  override show(box: ItemVo): void {
    super.show();
    this.box = box;
    // Keeps the order of the rewards, because invite sends the guest's position in this list.
    // Sorting or filtering here would make it point to another hero.
    this.guests.dataProvider = getRewards(box.reward);
  }

  /** Invites the guest, who takes over from the hero whom the question has named. */
  private invite({ heroId }: HeroVo, before: HeroVo | undefined): void {
    // Position counted from 0, so the third card sends 2. It is wrapped in an array with one
    // entry, to match the single entry in num.
    const index = [this.guests.dataProvider.source.findIndex((guest) => guest.heroId === heroId)];
    // Finds the guest among the player's own heroes at the time of the call, since the takeover
    // needs that hero and not the entry on the card. If he is not there, or nobody is to be
    // replaced, the line-up stays as it is.
    const used = () => {
      const guest = RoleData.instance.getChooseHeros().find((hero) => hero.heroId === heroId);
      if (guest && before) takeOver(guest, before);
    };
    MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseEvent2({ useMap: this.box.itemId, num: [1], index, used }));
    this.hide();
  }
}
