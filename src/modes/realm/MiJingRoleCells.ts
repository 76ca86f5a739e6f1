/*
 * Draws the cells for heroes and enemies in the panels that prepare a fight. The roster cells look
 * up a hero's state in MiJingData by the hero's id each time they refresh, so they hold no copy
 * that could go stale, and a subclass swaps only that lookup. A place in the squad gets its number
 * first and its hero later through show. Enemy cells take their health from a string that is also
 * keyed by id.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { assign } from '../../engine/assign';
import { image, label, progressBar } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import type { UnitVo } from '../../player/hero/UnitVo';
import { LAST_FRONT } from '../../player/lineUp/rules';
import { frameOf, ownGlow, showGlow } from '../../widgets/goods/itemCells';
import { FEET, FigurePlace, figurePlace, PLACE } from '../../widgets/heroes/FigurePlace';
import { setHero } from '../../widgets/heroes/heroCells';
import { type HeroState, MiJingData } from './MiJingData';

/**
 * Frame, portrait and fallen mark share this square. Its centre is x = 8 + 92 / 2 = 54 and y = 46,
 * the point that refresh gives to the glow, so the two must move together.
 */
const HEAD = { x: 8, y: 0, width: 92, height: 92 };
const NAME_COLOR = 0x003f4c;
const quiet = { touchEnabled: false, visible: false };

const MiJingRolePicSkin = skin(
  'MiJingRolePicSkin',
  { width: 108, height: 136 },
  image('bg', HEAD),
  image('pic', HEAD),
  image('awakened', { x: 62, y: 0, width: 36, height: 36, touchEnabled: false }),
  label('count', { look: 'count', x: 14, y: 62, width: 80, align: 'right', fit: true }),
  image('fallen', { source: '263_json.fallen', ...HEAD, ...quiet }),
  image('placed', { source: 'kit_json.checkOn', x: 2, y: -6, width: 34, height: 34, ...quiet }),
  progressBar('hp', { x: 14, y: 95, width: 80, height: 14, fill: 'green' }),
  label('nameLb', { look: 'noteOnPaper', x: 2, y: 111, width: 104, align: 'center', fit: true }),
);

/** A hero of the player. It shows the hero's health, and whether the hero is in the squad. */
export class MiJingRolePic extends skinned(ListRenderer<HeroVo>, MiJingRolePicSkin) {
  constructor() {
    super();
    this.touchChildren = false;
  }

  protected get state(): HeroState | undefined {
    return MiJingData.instance.allheroList[this.data.id];
  }

  protected refresh(): void {
    const { state, data: hero } = this;
    // A hero without a state counts as 0 for all three values, which hides the check mark and the
    // health bar.
    const { pos = 0, hp = 0, maxHp = 0 } = state ?? {};
    setHero(this.nameLb, this.bg, hero);
    this.nameLb.color = NAME_COLOR;
    this.pic.source = `${hero.pic}_png`;
    this.awakened.source = hero.awakenLv > 0 ? `ui_json.ui_56${hero.quality}` : undefined;
    this.count.text = hero.level > 0 ? hero.level + getLanguage(1001506 /* 级 */) : '';
    this.placed.visible = pos > 0 && hp > 0;
    // The test for a state matters because a missing one also gives hp 0, and such a hero would
    // otherwise look fallen.
    this.fallen.visible = !!state && hp <= 0;
    this.hp.visible = hp > 0;
    // With 300 of 1200 the bar gets exactly these numbers. If maxHp is 0, it gets 1 of 1 and looks
    // full instead of dividing by nothing.
    assign(this.hp, { maximum: maxHp || 1, value: maxHp ? hp : 1 });
    showGlow(this, { ...ownGlow, x: 54, y: 46 }, hero.quality);
  }
}

/** A hero who could fight alone. Only the plain name is shown. */
export class MiJingRolePic2 extends MiJingRolePic {
  protected override get state(): HeroState | undefined {
    return MiJingData.instance.allheroList1[this.data.id];
  }
  protected override refresh(): void {
    super.refresh();
    // This has to follow the inherited refresh, which hands the same label to setHero.
    this.nameLb.text = this.data.name;
  }
}

const MiJingRolePic1Skin = skin(
  'MiJingRolePic1Skin',
  PLACE,
  figurePlace,
  label('pos', { look: 'note', size: 24, x: FEET.x - 30, y: 38, width: 60, align: 'center', alpha: 0.7 }),
);

/** A place in the squad. Places from 8 on are the reserve. */
export class MiJingRolePic1 extends skinned(FigurePlace<HeroVo>, MiJingRolePic1Skin) {
  /** The rows are close together. The name in front must not cover the head. */
  override readonly figureScale = 0.73;
  private place = 0;

  /** The squad's places are drawn smaller than others, so their names are larger. */
  protected override childrenCreated(): void {
    this.plate.width = 198;
    assign(this.nameLb, { size: 22, y: 73, width: 156 });
  }

  get front(): number {
    return this.place;
  }
  /**
   * The panel numbers places from 1. The mat is only switched to the reserve's here and not back,
   * so a place should keep its number.
   */
  set front(place: number) {
    this.place = place;
    this.label = `dragUnit${place}`;
    this.pos.text = place;
    if (place > LAST_FRONT) this.mat = '204_json.reserve';
    this.lit = false;
  }

  override show(...hero: Parameters<FigurePlace<HeroVo>['show']>): void {
    super.show(...hero);
    // Read after the inherited show, so that vo is already the new hero or empty. The number
    // appears only on an empty place.
    this.pos.visible = !this.vo;
  }
}

const MiJingRolePic3Skin = skin(
  'MiJingRolePic3Skin',
  { width: 100, height: 132 },
  image('bg', { x: 4, width: 92, height: 92 }),
  image('pic', { x: 4, width: 92, height: 92 }),
  progressBar('hp', { x: 10, y: 95, width: 80, height: 14, fill: 'red' }),
  label('nameLb', { look: 'noteOnPaper', x: 0, y: 111, width: 100, align: 'center', fit: true }),
);

/** An enemy at a point. */
export class MiJingRolePic3 extends skinned(ListRenderer<UnitVo>, MiJingRolePic3Skin) {
  protected refresh(): void {
    const { heroId, name, pic, quality } = this.data;
    // An entry such as "300_1200" gives hp 300 and maxHp 1200. Without an entry maxHp is
    // undefined, the comparison below is false and the bar stays hidden.
    const [hp, maxHp] = (MiJingData.instance.bossList[heroId] ?? '').split('_').map(Number);
    this.nameLb.text = name;
    this.bg.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    this.hp.visible = maxHp > 0;
    assign(this.hp, { maximum: maxHp, value: hp });
  }
}
