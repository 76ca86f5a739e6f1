/*
 * The tab where a hero's six stars are put on and taken off, with a box for what each star gives.
 * `showRole` keeps the hero in `wearer` and fills slots and boxes; the tap handlers read `wearer`
 * and LifeStarData at the moment of the tap. The buttons for all stars only send events. Once a
 * reply has changed LifeStarData, the window calls `showRole` again, and that brings the new stars
 * onto the screen.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { UI_ID_LIFESTAR, UI_ID_YEWAI } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { linkButton } from '../../core/ui/SignButton';
import { HEADER, paper, redDot, SCREEN, share, TABS } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { choosePlace } from '../../player/lineUp/choosePlace';
import { valueBox } from '../../widgets/heroes/growth';
import { heroStand } from '../../widgets/heroes/HeroStand';
import { visit } from '../../widgets/visit';
import { LifeStarRender } from './LifeStarCells';
import { LifeStarChoosePanel } from './LifeStarChoosePanel';
import { LifeStarData } from './LifeStarData';
import { LifeStarOffAllEvent, LifeStarOnAllEvent } from './LifeStarEvents';
import { LifeStarTab, toSky } from './LifeStarTab';
import { LifeStarTip } from './LifeStarTip';
import { SLOTS } from './rules';

/** Height of the paper above the tabs. It is the same in the window of heroes. */
const PAPER_HEIGHT = 278;
/**
 * The stand and the slots end where the paper begins, so a change of PAPER_HEIGHT moves them
 * along.
 */
const STAND_BOTTOM = TABS + PAPER_HEIGHT;
/** Place of a slot. Three stand on each side of the hero. */
const slotAt = (k: number) => ({ x: k < 3 ? 14 : 518, y: 148 + (k % 3) * 130 });

/**
 * Parts made with `each` are reached by name and index, `lifstar0` to `lifstar5`, and the same
 * index links a slot, its dot and its box. For index 4 the slot is at x 518, y 278, its dot at x
 * 600, and its box in the second row at y 114.
 */
const LifeStarPanelSkin = skin(
  'LifeStarPanelSkin',
  { ...SCREEN, touchThrough: true },
  heroStand('stand', { bottom: STAND_BOTTOM }),
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER - 16, bottom: STAND_BOTTOM },
    group(
      'slots',
      { width: 640, height: 580, centerY: 0 },
      each('lifstar', 6, (k) => part(LifeStarRender)(slotAt(k))),
      each('note', 6, (k) => redDot('note', { right: undefined, top: undefined, x: slotAt(k).x + 82, y: slotAt(k).y })),
    ),
  ),
  button('changeBtn', {
    kind: 'plain',
    up: '203_json.change',
    x: 424,
    bottom: STAND_BOTTOM + 14,
    width: 48,
    height: 48,
  }),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    label('attTitle', { look: 'headingOnPaper', size: 24, x: 20, y: 14, width: 200, textId: 1003426 /* 命星之力 */ }),
    linkButton('goBtn', { look: 'onPaper', textId: 1007310 /* 去野外采星尘 */, x: 420, y: 10, width: 180 }),
    each('attLb', 6, (k) => valueBox({ ...share(3, k % 3), y: 58 + 56 * Math.floor(k / 3), height: 48 })),
    button('takeOffBtn', { x: 28, bottom: 22, width: 230, kind: 'second', textId: 1001178 /* 一键卸下 */ }),
    button('wearBtn', { x: 358, bottom: 22, width: 230, textId: 1001112 /* 一键穿戴 */ }),
  ),
);

/** The tab of the wilds where players get stardust. */
const DESTINY_TAB = 3;

/** The six stars of a hero, and what each of them gives. */
export class LifeStarPanel extends skinned(LifeStarTab, LifeStarPanelSkin) {
  private wearer?: HeroVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.goBtn.visible = !Main.is_nak;
    this.goBtn.on(TAP, () => {
      if (mayEnter(Functions.destiny)) visit(`1,${UI_ID_YEWAI},${DESTINY_TAB}`);
    });
    this.changeBtn.on(TAP, () => this.wearer && choosePlace(this.wearer.teamPos, this.wearer.heroId));
    this.wearBtn.on(TAP, () => {
      tellFeatures('guideStep', Guides.lifeStars, 2);
      // Without a hero the id falls back to 0, and no event is sent.
      const { id: heroPid = 0 } = this.wearer ?? {};
      if (heroPid > 0) MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarOnAllEvent({ heroPid }));
    });
    this.takeOffBtn.on(TAP, () => {
      const starPid = LifeStarData.instance.getLifeByHeroId(this.wearer?.id ?? 0);
      if (starPid.length) MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarOffAllEvent({ starPid }));
    });
    // `slot` is the number that the data and the server use, from 1, while `k` numbers the parts
    // from 0. Slot 1 is `lifstar0`.
    SLOTS.forEach((slot, k) => {
      this[`lifstar${k}`].on(TAP, () => this.openSlot(slot));
    });
  }

  override showRole(hero: HeroVo | undefined): void {
    // Stored even if there is no hero, so that taps on the slots don't act on the one shown
    // before.
    this.wearer = hero;
    if (!hero) return;
    this.stand.show(hero);
    SLOTS.forEach((slot, k) => {
      const star = LifeStarData.instance.getHeroLifeStar(hero.id, slot);
      this[`lifstar${k}`].data = star;
      const box = this[`attLb${k}`];
      // The box has room for the first attribute only. LifeStarTip shows up to two.
      box.showAttribute(star?.getEffetAll()[0] ?? []);
      // Leaves only this step of the loop; the other slots are still filled. The lines below are
      // for an empty slot: the box is made visible and says that the place is free.
      if (star) return;
      box.visible = true;
      box.caption.text = '';
      box.show(getLanguage(1003431 /* 空位 */));
    });
    // The dots depend on the hero as well as on the bag, so they are worked out again for each
    // hero shown.
    this.noteChange();
  }

  /**
   * Without a hero all the dots are hidden. Otherwise `canWear` decides: a filled slot needs a
   * better star of the same kind in the bag, an empty one a star of a kind that the hero doesn't
   * wear yet.
   */
  override noteChange(): void {
    const { id } = this.wearer ?? {};
    SLOTS.forEach((slot, k) => {
      this[`note${k}`].visible = !!id && LifeStarData.instance.canWear(id, slot);
    });
  }

  /**
   * A filled slot opens the star's details. An empty one opens the chooser if the bag holds a
   * star, and otherwise the drawing tab. Only stars that nobody wears count for this, although the
   * chooser lists worn ones too.
   */
  private openSlot(slot: number): void {
    if (!this.wearer) return;
    const { id } = this.wearer;
    const star = LifeStarData.instance.getHeroLifeStar(id, slot);
    // `true` lets the popup take the star off or replace it.
    if (star) LifeStarTip.instance.show(star, true);
    else if (LifeStarData.instance.bagList.length) LifeStarChoosePanel.instance.show(id, slot);
    else toSky();
  }
}
