/*
 * Shows a sorted list of heroes and hands the picked one to a callback of the caller. `show` keeps
 * the request in `choice`, and each row reads its button text and `busy` from there through the
 * single instance, so the request has to be stored before the list is filled. Without heroes the
 * panel does not open, and the shop is shown instead if the player may enter it. Both opening and
 * choosing are reported to the guides as numbered steps.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { UI_ID_SHOP } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import { button, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { PICKER_ROW, Picker, picker } from '../bags/Picker';
import { GuideManager } from '../GuideManager';
import { RolePic3, setHero } from './heroCells';

/** What the player chooses, and for which place. */
interface HeroChoice {
  heroes: HeroVo[];
  choose: (hero: HeroVo) => void;
  /** Called if the player closes the panel without a choice. */
  dropped?: () => void;
  /** Id of the text on the buttons. The default is "choose". */
  deed?: number;
  /** Tells in markup what a hero is doing, and whether the player can still choose that hero. */
  busy?: (hero: HeroVo) => { markup: string; isFree: boolean } | undefined;
}

const HERO_SHOP = `1,${UI_ID_SHOP},2`;
const CHOOSE = 1001134 /* 选择 */;
const BUTTON = { alone: 25, below: 40 };

const ChooseRoleRenderSkin = skin(
  'ChooseRoleRenderSkin',
  PICKER_ROW,
  card({}),
  part(RolePic3)('role', { x: 12, y: 12, scaleX: 0.9, scaleY: 0.9 }),
  image('quality', { x: 112, y: 10, width: 36, height: 36 }),
  label('nameLb', { look: 'onPaper', x: 156, y: 14, width: 244, fit: true }),
  label('kind', { look: 'noteOnPaper', x: 116, y: 48, width: 288, fit: true }),
  richLabel('power', { look: 'noteOnPaper', x: 116, y: 76, width: 288, fit: true }),
  richLabel('station', { look: 'noteOnPaper', x: 404, y: 8, width: 140, align: 'center', fit: true }),
  button('btn', { x: 408, width: 132 }),
);

/** A hero to choose. */
export class ChooseRoleRender extends skinned(ListRenderer<HeroVo>, ChooseRoleRenderSkin) {
  protected refresh(): void {
    const hero = this.data;
    const { deed = CHOOSE, busy } = ChooseRolePanel.instance.choice;
    // `busy` is optional and may also return undefined. In both cases the row has no markup and
    // its button is visible.
    const other = busy?.(hero);
    this.role.data = hero;
    this.quality.source = `ui_q${hero.quality}_png`;
    setHero(this.nameLb, undefined, hero);
    this.kind.text = getLanguage(1001135 /* {0} */, ConfigManager.instance.getHeroJobTypeRange(hero));
    // “战力”
    this.power.runs = [{ text: `${getLanguage(1003234)} ` }, { text: String(hero.fighting), color: '#b3541a' }];
    this.station.markup = other?.markup ?? '';
    this.btn.text = getLanguage(deed);
    this.btn.visible = other?.isFree ?? true;
    // The button moves down whenever `busy` has answered, even if the hero is free, to leave the
    // top right corner to `station`.
    this.btn.y = other ? BUTTON.below : BUTTON.alone;
  }
}

/**
 * A later value counts only if all differences before it are 0: quality 5 at level 1 comes before
 * quality 4 at level 90.
 */
const byRank = (a: HeroVo, b: HeroVo): number =>
  b.quality - a.quality || b.awakenLv - a.awakenLv || b.stages - a.stages || b.level - a.level;

const ChooseRolePanelSkin = skin(
  'ChooseRolePanelSkin',
  SCREEN,
  picker(() => ChooseRoleRender, 1001133 /* 选择英雄 */),
);
/** Lets the player choose a hero. If there is none, it leads to the place where players get heroes. */
export class ChooseRolePanel extends skinned(Picker<HeroVo>, ChooseRolePanelSkin) {
  static get instance(): ChooseRolePanel {
    return single(ChooseRolePanel);
  }

  /**
   * Set by `show`. Rows and `dismiss` read it without a check, so neither may run before the first
   * `show`.
   */
  choice!: HeroChoice;

  override show(choice: HeroChoice): void {
    this.choice = choice;
    if (choice.heroes.length) {
      super.show();
      // `sort` works in place, so it gets a copy and the caller's array keeps its order.
      this.fill([...choice.heroes].sort(byRank));
    } else if (mayEnter(Functions.shop)) GuideManager.show(HERO_SHOP);
    // These steps are reported even if there was no hero to list. `choose` follows with steps 2
    // and 4.
    tellFeatures('guideStep', Guides.lineUp, 1);
    for (const lesson of Guides.cityRewards) tellFeatures('guideStep', lesson, 3);
  }

  protected override dismiss(): void {
    this.choice.dropped?.();
    super.dismiss();
  }

  protected choose(hero: HeroVo): void {
    // The caller's callback returns before the guides hear of the step.
    this.choice.choose(hero);
    tellFeatures('guideStep', Guides.lineUp, 2);
    for (const lesson of Guides.cityRewards) tellFeatures('guideStep', lesson, 4);
  }
}
