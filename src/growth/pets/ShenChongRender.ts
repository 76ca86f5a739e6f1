/*
 * Draws the two kinds of cells that choose a pet: a button for a group, and a picture for a pet
 * within it. Both read the choice from the shared `ShenChongData`: `anNiu1` holds the tab,
 * `anNiu2` the group and `anNiu3` the place of the pet. The cells don't write these fields, so
 * whoever changes one has to have the cells drawn again.
 */
import { getLanguage, levelText } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { redDot, well } from '../../core/ui/style';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { frameOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { PetSteps, ShenChongData } from './ShenChongData';
import type { ShenChongVo } from './tables';

/**
 * These are values of `anNiu1`. The red dots of both kinds of cells depend on them, so they have
 * to follow the order of the window's tabs.
 */
const LEVEL_UP = 0;
const CULTIVATION_TAB = 1;

const ShenChongRender1Skin = skin(
  'ShenChongRender1Skin',
  { width: 116, height: 52 },
  button('btn', { kind: 'word', width: 116, height: 52 }),
  redDot('pic', { right: 2, top: 0 }),
);

/** A button for a group of pets. */
export class ShenChongRender1 extends skinned(ListRenderer<[group: number, name: string]>, ShenChongRender1Skin) {
  protected refresh(): void {
    this.btn.text = this.data[1];
    // `show` is apart from the text, so a new choice can be shown without setting the data again.
    this.show();
  }

  /** Shows whether the group is chosen, and its red dot. */
  show(): void {
    const pets = ShenChongData.instance;
    const [group] = this.data;
    this.btn.selected = group === pets.anNiu2;
    if (pets.anNiu1 === LEVEL_UP) this.pic.visible = pets.setNote1(PetSteps.level, group) || pets.setNote3(group);
    else if (pets.anNiu1 === CULTIVATION_TAB) this.pic.visible = pets.setNote1(PetSteps.cultivation, group);
  }
}

/**
 * `chosen` reaches 6 beyond this square on each side, 84 + 2 * 6 = 96, so its written size has to
 * change together with this one.
 */
const FRAME = { x: 25, y: 4, width: 84, height: 84 };
const atEnd = { align: 'right', fit: true } as const;

const ShenChongRenderSkin = skin(
  'ShenChongRenderSkin',
  { width: 134, height: 118 },
  image('frame', FRAME),
  image('pic', FRAME),
  // The level stands on a dark ground, as the pictures of pets are bright.
  well('steps', { x: FRAME.x, y: 62, width: FRAME.width, height: 26 }),
  label('level', { look: 'count', size: 18, x: 31, y: 63, width: 36, fit: true }),
  label('cultivation', { look: 'count', color: '#8ee04a', size: 18, x: 67, y: 63, width: 36, ...atEnd }),
  label('nameLb', { look: 'count', y: 92, width: 134, align: 'center', fit: true }),
  redDot('note', { right: 18, top: 0 }),
  image('chosen', {
    source: 'kit_json.selected',
    x: FRAME.x - 6,
    y: FRAME.y - 6,
    width: 96,
    height: 96,
    visible: false,
    touchEnabled: false,
  }),
);

/** A pet of the group. `data` has its place, from 1, and its row. */
export class ShenChongRender extends skinned(ListRenderer<[place: number, pet: ShenChongVo]>, ShenChongRenderSkin) {
  constructor() {
    super();
    // The cell takes a tap as a whole, and none of its pictures or labels becomes the target.
    this.touchChildren = false;
  }

  protected refresh(): void {
    const pets = ShenChongData.instance;
    const [place, row] = this.data;
    // The row describes the pet even if the player doesn't have it. Name, level and cultivation
    // come from `held`, which is empty until the pet is activated.
    const held = pets.getShenchong(row.itemId);
    this.frame.source = frameOf(row.quality);
    this.pic.source = `${row.pic}_png`;
    this.pic.alpha = held ? 1 : 0.45;
    this.nameLb.text = held ? held.name : getLanguage(1005712 /* 未激活 */);
    tint(this.nameLb, held ? held.quality : 0);
    this.cultivation.text = held ? `+${held.enhance}` : '';
    this.steps.visible = !!held;
    this.level.text = held ? levelText(held.level) : '';
    // The glow stands at the middle of `FRAME`: 25 + 84 / 2 = 67 and 4 + 84 / 2 = 46.
    showGlow(this, { ...ownGlow, x: 67, y: 46 }, row.quality);
    this.chosen.visible = place === pets.anNiu3;
    // A pet that isn't activated yet has the dot on every tab as soon as the player has an item of
    // it.
    this.note.visible = held ? hasNote(held) : pets.getCount(row.itemId) > 0;
  }
}

/** Whether the shown tab can raise the pet. */
function hasNote(pet: ShenChongVo): boolean {
  const { anNiu1 } = ShenChongData.instance;
  return anNiu1 === LEVEL_UP
    ? ShenChongData.instance.getLvBol(pet)
    : anNiu1 === CULTIVATION_TAB && ShenChongData.instance.getPeiyuBol(pet);
}
