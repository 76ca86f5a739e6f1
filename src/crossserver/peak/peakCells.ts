import { ListRenderer } from '../../core/ui/ListRenderer';
import { UIUtil } from '../../core/util/UIUtil';
import { type Image, image } from '../../engine/image';
import { type Label, label } from '../../engine/label';
import { bundle, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { setHero } from '../../widgets/heroes/heroCells';
import { FristZhdData } from './FristZhdData';

// Portraits of heroes in the peak battles. The player's own heroes show their growth. Of a rival's heroes only the kind
// is known.

export const PORTRAIT_SIZE = 90;
const whole = { width: PORTRAIT_SIZE, height: PORTRAIT_SIZE };
const quiet = { visible: false, touchEnabled: false };

const portrait = bundle(
  image('bg', whole),
  image('pic', whole),
  image('pic0', { x: -3, y: -3, width: 28, height: 28 }),
  label('lv', { look: 'count', x: 26, y: 62, width: 58, align: 'right', fit: true }),
  image('starPic', { source: 'kit_json.star', x: 44, y: 4, width: 20, height: 20 }),
  label('star', { look: 'count', size: 18, x: 64, y: 3 }),
  label('step', { look: 'gain', size: 18, x: 6, y: 64, width: 34, fit: true }),
);

/** Signs on a hero: can't be chosen any more, was picked, was banned. */
const fates = bundle(
  image('veil', { source: 'kit_json.shade', x: 4, y: 4, width: 82, height: 82, alpha: 0.8, ...quiet }),
  image('picked', { source: '265_json.picked', x: 5, y: 24, ...quiet }),
  image('banned', { source: '265_json.banned', x: 13, y: 13, ...quiet }),
);
const add = image('addBtn', { source: 'kit_json.add', x: 27, y: 27, width: 36, height: 36 });

interface Portrait {
  readonly bg: Image;
  readonly pic: Image;
  readonly pic0: Image;
  readonly lv: Label;
  readonly starPic: Image;
  readonly star: Label;
  readonly step: Label;
}

/** Shows a hero's portrait. The other side's heroes, known by their kind alone, have no id and no level. */
function showPortrait({ bg, pic, pic0, lv, starPic, star, step }: Portrait, hero: HeroVo | undefined): void {
  if (hero) setHero(undefined, bg, hero);
  else bg.source = 'ui_json.ui_50';
  pic.source = hero && `${hero.pic}_png`;
  pic0.source = hero && hero.awakenLv > 0 ? `ui_json.ui_56${hero.quality}` : undefined;
  lv.text = hero && hero.id > 0 ? hero.level : '';
  starPic.visible = !!hero && hero.star > 0;
  star.text = starPic.visible ? hero!.star : '';
  step.text = hero && hero.stages > 0 ? `+${hero.stages}` : '';
}

/** The light around the heroes who are chosen in this step. */
const showChoice = (cell: ListRenderer, isChosen: boolean): void =>
  void UIUtil.showMcFlash(cell, isChosen ? 'xuanzhong1' : '', { name: 'chosen', x: 45, y: 45 });

const FristZhdPicSkin = skin('FristZhdPicSkin', { ...whole, touchChildren: false }, portrait, add);

/** A hero whom the player brings, or a free place. */
export class FristZhdPic extends skinned(ListRenderer<HeroVo | undefined>, FristZhdPicSkin) {
  protected override isPlace = true;

  protected refresh(): void {
    showPortrait(this, this.data);
    this.addBtn.visible = !this.data;
  }
}

const FristZhdPic1Skin = skin(
  'FristZhdPic1Skin',
  { ...whole, touchChildren: false },
  portrait,
  image('veil', { source: 'kit_json.shade', x: 4, y: 4, width: 82, height: 82, alpha: 0.6, ...quiet }),
  image('picked', { source: '265_json.tick', x: 19, y: 21, ...quiet }),
);

/** One of the player's heroes, to be brought along. */
export class FristZhdPic1 extends skinned(ListRenderer<HeroVo>, FristZhdPic1Skin) {
  protected refresh(): void {
    showPortrait(this, this.data);
    this.veil.visible = this.picked.visible = FristZhdData.instance.xuanzhRoles(this.data);
  }
}

const FristZhdPic2Skin = skin('FristZhdPic2Skin', { ...whole, touchChildren: false }, portrait, fates);

/** One of the player's ten heroes in the draft. */
export class FristZhdPic2 extends skinned(ListRenderer<HeroVo>, FristZhdPic2Skin) {
  protected refresh(): void {
    showPortrait(this, this.data);
    const { battleHeros, foriHeros, jinyongRole } = FristZhdData.instance;
    const { id } = this.data;
    this.picked.visible = battleHeros.includes(id);
    this.banned.visible = foriHeros.includes(id);
    this.veil.visible = this.picked.visible || this.banned.visible;
    showChoice(this, jinyongRole.includes(id));
  }
}

const FristZhdPic3Skin = skin(
  'FristZhdPic3Skin',
  { ...whole, touchChildren: false },
  portrait,
  add,
  label('number', { look: 'count', size: 18, left: 0, right: 0, y: 82, align: 'center' }),
);

/** One of the five heroes who will fight, or a place that is still free. */
export class FristZhdPic3 extends skinned(ListRenderer<{ idx: number; vo?: HeroVo }>, FristZhdPic3Skin) {
  protected refresh(): void {
    const { idx, vo } = this.data;
    showPortrait(this, vo);
    this.addBtn.visible = !vo;
    this.number.text = idx;
  }
}

const FristZhdPic4Skin = skin(
  'FristZhdPic4Skin',
  { width: PORTRAIT_SIZE, height: 112, touchChildren: false },
  image('bg', whole),
  image('pic', whole),
  label('nameLb', { look: 'note', size: 18, x: -8, y: 91, width: 106, align: 'center', fit: true }),
  fates,
);

/** One of the other side's ten heroes. */
export class FristZhdPic4 extends skinned(ListRenderer<HeroVo>, FristZhdPic4Skin) {
  protected refresh(): void {
    const { difRole, jinyongRole } = FristZhdData.instance;
    const { heroId, pic } = this.data;
    setHero(this.nameLb, this.bg, this.data);
    this.pic.source = `${pic}_png`;
    this.picked.visible = difRole.battleHeros.includes(heroId);
    this.banned.visible = difRole.foriHeros.includes(heroId);
    this.veil.visible = this.picked.visible || this.banned.visible;
    showChoice(this, jinyongRole.includes(heroId));
  }
}

const FristZhdPic5Skin = skin('FristZhdPic5Skin', { ...whole, touchChildren: false }, portrait);

/** The hero who was just picked or banned. */
export class FristZhdPic5 extends skinned(ListRenderer<HeroVo>, FristZhdPic5Skin) {
  protected refresh(): void {
    showPortrait(this, this.data);
    UIUtil.showMc(this, '', { name: 'stamp' });
  }

  /** Marks a hero who was banned. */
  stamp(): void {
    UIUtil.showMc(this, 'jinzhirole', { name: 'stamp', x: 45, y: 45 });
  }
}
