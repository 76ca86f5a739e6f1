import type { ColorSource } from 'pixi.js';
import { Functions } from '../../config/functions';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { UI_ID_SHOP } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import { button, checkBox, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { PICKER_ROW, Picker, picker } from '../bags/Picker';
import { GuideManager } from '../GuideManager';
import { RolePic3, setHero } from './heroCells';

/** What the player chooses, and for which place. */
interface HeroChoice {
  heroes: HeroVo[];
  /**
   * Power of a hero in this place: at once, and after the growth that the hero can inherit from `before` or that the
   * player can pay.
   */
  worth?: (hero: HeroVo) => { now: number; grown: number };
  /** The hero who would leave the place. Weaker heroes aren't recommended. */
  before?: HeroVo;
  /** A text about the hero who would leave the place. */
  note?: string;
  /** The recommended hero, if it isn't the strongest. Null if there is none. */
  best?: HeroVo | null;
  /** With `succeeds`, the new hero inherits all growth of `before`. */
  choose: (hero: HeroVo, succeeds: boolean) => void;
  /** Called if the player closes the panel without a choice. */
  dropped?: () => void;
  /** Id of the text on the buttons. The default is "choose". */
  deed?: number;
  /** Tells what a hero is doing, and whether the player can still choose that hero. */
  busy?: (hero: HeroVo) => { text: string; color: ColorSource; isFree: boolean } | undefined;
}

const HERO_SHOP = `1,${UI_ID_SHOP},2`;
const CHOOSE = 1001134 /* 选择 */;
const BUTTON = { alone: 25, below: 40 };
const GOOD = '#28721a';

const ChooseRoleRenderSkin = skin(
  'ChooseRoleRenderSkin',
  PICKER_ROW,
  card({}),
  part(RolePic3)('role', { x: 12, y: 12, scaleX: 0.9, scaleY: 0.9 }),
  image('quality', { x: 112, y: 10, width: 36, height: 36 }),
  image('country', { x: 152, y: 10, width: 36, height: 36 }),
  label('nameLb', { look: 'onPaper', x: 194, y: 14, width: 206, fit: true }),
  label('note0 as kind', { look: 'noteOnPaper', x: 116, y: 48, width: 288, fit: true }),
  richLabel('note1 as power', { look: 'noteOnPaper', x: 116, y: 76, width: 288, fit: true }),
  label('station', { look: 'noteOnPaper', x: 404, y: 8, width: 140, align: 'center', fit: true }),
  button('btn', { x: 408, width: 132 }),
);

/** A hero to choose. */
export class ChooseRoleRender extends skinned(ListRenderer<HeroVo>, ChooseRoleRenderSkin) {
  protected refresh(): void {
    const hero = this.data;
    const { deed = CHOOSE, busy } = ChooseRolePanel.instance.choice;
    const other = busy?.(hero);
    this.role.data = hero;
    this.quality.source = `ui_q${hero.quality}_png`;
    this.country.source = `ui_json.ui_guo${hero.country}`;
    setHero(this.nameLb, undefined, hero);
    this.kind.text = `${ConfigManager.instance.getHeroJobTypeRange(hero)} 【${hero.intro2}】`;
    const { now, grown } = ChooseRolePanel.instance.worthOf(hero);
    const { before } = ChooseRolePanel.instance.choice;
    const value = (power: number) => ({
      text: String(power),
      color: before && power > before.fighting ? GOOD : '#b3541a',
    });
    // The first number is the same in every list: the power of the hero alone. The second is the power in this place.
    const alone = before ? hero.fighting : now;
    this.power.runs = [{ text: `${getLanguage(1003234 /* 战力 */)} ` }, value(alone)];
    const then = getLanguage(before ? 1010200 /* 接任后 */ : 1009213 /* 升级后 */);
    if (before || grown > now) this.power.runs = [...this.power.runs, { text: `  ${then} ` }, value(grown)];
    const isBest = hero === ChooseRolePanel.instance.best;
    this.station.text = other?.text ?? (isBest ? getLanguage(1004105 /* 推荐 */) : '');
    this.station.color = other?.color ?? GOOD;
    this.btn.text = getLanguage(deed);
    this.btn.kind = isBest ? 'main' : 'second';
    this.btn.visible = other?.isFree ?? true;
    this.btn.y = this.station.text ? BUTTON.below : BUTTON.alone;
  }
}

const byRank = (a: HeroVo, b: HeroVo): number =>
  b.quality - a.quality ||
  b.awakenLv - a.awakenLv ||
  b.stages - a.stages ||
  b.level - a.level ||
  b.fighting - a.fighting;

const ChooseRolePanelSkin = skin(
  'ChooseRolePanelSkin',
  SCREEN,
  picker(
    () => ChooseRoleRender,
    1001133 /* 选择英雄 */,
    undefined,
    checkBox('succeeds', { centerX: 0, bottom: 22, look: 'onPaper' }),
  ),
);
/** Height of the box below the rows. */
const BOX_HEIGHT = 52;

/** Lets the player choose a hero. If there is none, it leads to the place where players get heroes. */
export class ChooseRolePanel extends skinned(Picker<HeroVo>, ChooseRolePanelSkin) {
  static get instance(): ChooseRolePanel {
    return single(ChooseRolePanel);
  }

  choice!: HeroChoice;
  private worths = new Map<HeroVo, { now: number; grown: number }>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.succeeds.on('change', this.showRows, this);
  }

  worthOf(hero: HeroVo): { now: number; grown: number } {
    const { now, grown } = this.worths.get(hero) ?? { now: hero.fighting, grown: hero.fighting };
    return { now, grown: this.choice.before && !this.succeeds.selected ? now : grown };
  }

  override show(choice: HeroChoice): void {
    this.choice = choice;
    this.worths = new Map(choice.heroes.flatMap((hero) => (choice.worth ? [[hero, choice.worth(hero)]] : [])));
    const { before, note } = choice;
    const now = before && getLanguage(1009849 /* 现在是{0}，战… */, before.name, before.fighting);
    this.said.text = [now, note].filter(Boolean).join('  ');
    this.succeeds.selected = this.succeeds.visible = !!before;
    this.succeeds.text = before && getLanguage(1010201 /* 接过{0}的全部… */, before.name);
    if (choice.heroes.length) {
      super.show();
      this.showRows();
    } else if (mayEnter(Functions.shop)) GuideManager.show(HERO_SHOP);
  }

  private showRows(): void {
    const { heroes, busy, before, best } = this.choice;
    const rows = [...heroes].sort(byRank);
    const free = rows.filter((hero) => busy?.(hero)?.isFree ?? true);
    const most = Math.max(...free.map((hero) => this.worthOf(hero).grown));
    const strongest =
      most > (before?.fighting ?? 0) ? free.find((hero) => this.worthOf(hero).grown === most) : undefined;
    const first = best === undefined ? (strongest ?? null) : best;
    // The recommended hero comes first. The others are sorted by rank.
    this.fill(
      rows.sort((a, b) => Number(b === first) - Number(a === first)),
      first,
    );
    if (before) this.panel.height += BOX_HEIGHT;
  }

  protected override dismiss(): void {
    this.choice.dropped?.();
    super.dismiss();
  }

  protected choose(hero: HeroVo): void {
    this.choice.choose(hero, this.succeeds.visible && this.succeeds.selected);
  }
}
