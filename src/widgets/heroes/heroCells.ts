import { askFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { paperInner, redDot } from '../../core/ui/style';
import { type Image, image } from '../../engine/image';
import { type Label, label } from '../../engine/label';
import { skin, skinned } from '../../engine/skin';
import { EquipData } from '../../player/equip/EquipData';
import { type HeroVo, newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { frameOf, ownGlow, showGlow, tint } from '../goods/itemCells';

/** Pictures of the player's own figure, by the player's choice. The pictures of all other heroes are in the table. */
const leads: Record<number, { portrait: string; clip: string }> = {
  0: { portrait: 'nanrole', clip: 'nanzhujue' },
  1: { portrait: 'nvrole', clip: 'nvzhujue' },
};

type HeroLooks = UnitVo & Partial<Pick<HeroVo, 'awakenLv'>>;

/** Shows a hero's name in the colour of the grade, and the frame. Awakened heroes have a title and another frame. */
export function setHero(nameLb: Label | undefined, frame: Image | undefined, hero: HeroLooks | undefined): void {
  if (!hero) return;
  const { name, quality, awaken_title, awakenLv = 0 } = hero;
  if (frame) frame.source = frameOf(quality) + (awakenLv > 0 ? '0' : '');
  if (!nameLb) return;
  const tier = Math.floor(awakenLv / 5);
  nameLb.text = awakenLv > 0 ? awaken_title + name + (tier > 0 ? `+${tier}` : '') : name;
  tint(nameLb, quality);
}

/** Shows the portrait of a player: one of the two lead figures, or a hero. */
export function setHero1(portrait: Image | undefined, heroId: number, frame?: Image): void {
  if (!portrait || heroId < 0) return;
  const hero = UnitDefinition.instance.find(heroId);
  const pic = leads[heroId]?.portrait ?? hero?.pic;
  portrait.source = pic && `${pic}_png`;
  if (frame) frame.source = `ui_5${leads[heroId] ? 3 : (hero?.quality ?? 3)}`;
}

/** The name of a hero's clip. */
export const getMovieClipStr = (heroId: number): string =>
  leads[heroId]?.clip ?? UnitDefinition.instance.find(heroId)?.pic ?? '';

/** Shows a hero as he is in the table. */
export function showUI_HeroInfo(heroId: number | string): void {
  if (UnitDefinition.instance.find(Number(heroId))) showDetail(newHero(Number(heroId)));
}

/** Opens the popup that a feature has for the record. Returns whether there is one. */
export const showDetail = (record: object): boolean => !!askFeatures('showDetail', record);

const FRAME = { x: 12, y: 5, width: 74, height: 74 };
const quiet = { touchEnabled: false };

const RolePicSkin = skin(
  'RolePicSkin',
  { width: 98, height: 104 },
  image('bg', FRAME),
  image('pic', FRAME),
  image('addBtn', { source: 'kit_json.add', x: 27, y: 22 }),
  image('pic0', { x: 9, y: 3, width: 28, height: 28 }),
  image('sub', { source: 'ui_json.reserve', x: 10, y: 52, width: 28, height: 28 }),
  label('lv', { look: 'count', x: 14, y: 54, width: 69, align: 'right', fit: true }),
  image('select', { source: 'kit_json.selected', x: 6, y: -1, width: 86, height: 86, visible: false, ...quiet }),
  image('starPic', { source: 'kit_json.star', x: 9, y: 81, width: 18, height: 18 }),
  label('star', { look: 'count', size: 18, x: 27, y: 77 }),
  label('step', { look: 'gain', size: 18, x: 46, y: 77, width: 42, align: 'right', fit: true }),
  redDot('note', { right: 2, top: 0 }),
);

/** A place of the line-up: a hero, or the reason why it is empty. */
export class RolePic extends skinned(ListRenderer<HeroVo>, RolePicSkin) {
  /** Whether the place is open but empty. */
  isNull = false;

  constructor() {
    super();
    this.touchChildren = false;
  }

  protected refresh(): void {
    const { id, quality, awakenLv, pic, level, star, stages, teamPos } = this.data;
    const isHero = id > 0;
    this.isNull = !isHero && this.isOpen();
    if (isHero) setHero(undefined, this.bg, this.data);
    else this.bg.source = this.isNull ? 'ui_json.ui_50' : 'ui_json.ui_60';
    this.pic.source = isHero ? `${pic}_png` : undefined;
    this.addBtn.visible = this.isNull;
    this.pic0.source = isHero && awakenLv > 0 ? `ui_json.ui_56${quality}` : undefined;
    this.sub.visible = isHero ? teamPos >= 8 : id !== 0;
    this.starPic.visible = isHero && star > 0;
    this.star.text = this.starPic.visible ? star : '';
    this.step.text = isHero && stages > 0 ? `+${stages}` : '';
    this.lv.text = isHero ? level : this.isNull ? '' : getLanguage(1001216 /* {0}关开启 */, this.data.openLv);
    this.setNote();
    this.select.visible = this.isChosen();
  }

  protected isOpen(): boolean {
    return !(this.data.openLv > 0);
  }

  /** Updates the red dot. */
  setNote(): void {
    this.note.visible = this.hasNote();
  }

  protected hasNote(): boolean {
    return false;
  }
  /** Whether the window shows this hero. */
  protected isChosen(): boolean {
    return false;
  }
}

/**
 * A hero in the window of heroes. The red dot shows that the hero can be trained, or that a hero could take the free
 * place.
 */
export class RolePic3 extends RolePic {
  protected override isOpen(): boolean {
    return super.isOpen() || this.data.openLv < RoleData.instance.dungeonId;
  }
  protected override hasNote(): boolean {
    const role = RoleData.instance;
    return !!role.canupList[this.data.id]?.canNote || (this.isNull && role.getBagHero());
  }
  protected override isChosen(): boolean {
    return this.data.id === RoleData.instance.selectPid;
  }
}

/** A hero in the window of equipment. */
export class RolePic4 extends RolePic {
  protected override hasNote(): boolean {
    return !!EquipData.instance.canupList[this.data.id]?.canNote;
  }
  protected override isChosen(): boolean {
    return this.data.id === RoleData.instance.selectPid;
  }
}

const RolePic1Skin = skin(
  'RolePic1Skin',
  { width: 90, height: 90 },
  image('bg', { width: 90, height: 90 }),
  image('pic', { width: 90, height: 90 }),
  image('hasPic', { source: 'kit_json.well', x: 3, y: 56, width: 84, height: 30 }),
  label('hasLb', { look: 'gain', size: 18, x: 6, y: 59, width: 78, align: 'center', fit: true }),
);

/** A hero's card in the tavern. */
export class RolePic1 extends skinned(
  ListRenderer<Pick<UnitVo, 'quality' | 'pic'> & { intimacy?: number }>,
  RolePic1Skin,
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.touchChildren = false;
    this.hasLb.text = getLanguage(1002919 /* 已招募 */);
  }

  protected refresh(): void {
    const { quality, pic, intimacy = 0 } = this.data;
    this.bg.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    // `intimacy` is below 0 once the hero has joined.
    this.hasLb.visible = this.hasPic.visible = intimacy < 0;
    showGlow(this, ownGlow, quality);
  }
}

const RolePic2Skin = skin(
  'RolePic2Skin',
  { width: 132, height: 148 },
  paperInner({ x: 0, width: 132, height: 148 }),
  image('bg', { x: 21, y: 21, width: 90, height: 90 }),
  image('pic', { x: 21, y: 21, width: 90, height: 90 }),
  image('pic0', { x: 12, y: 12 }),
  label('nameLb', { look: 'onPaper', size: 20, x: 6, y: 115, width: 120, align: 'center', fit: true }),
);

/** A hero's card in previews. */
export class RolePic2 extends skinned(ListRenderer<HeroLooks>, RolePic2Skin) {
  constructor() {
    super();
    this.touchChildren = false;
  }

  protected refresh(): void {
    const { quality, pic, awakenLv = 0 } = this.data;
    this.pic.source = `${pic}_png`;
    setHero(this.nameLb, this.bg, this.data);
    this.nameLb.color = 0x003f4c;
    this.pic0.source = awakenLv > 0 ? `ui_json.ui_56${quality}` : undefined;
    showGlow(this, { ...ownGlow, x: 66, y: 66, index: 3 }, quality);
  }
}
