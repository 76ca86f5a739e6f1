import { getLanguage } from '../../core/text/LanguageManager';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { ShenChongDefinition } from '../../growth/pets/tables';
import { showFigure } from '../../widgets/heroes/figure';
import { leaderOnBoard } from './foes';
import type { GridCell } from './MaoXianData';
import { fightKinds, Kinds, OPEN, SEEN } from './rules';

/** Middle of the tile, and the place of a figure's feet. */
export const MIDDLE = { x: 60, y: 54 };
export const FEET = { x: 60, y: 80 };
/** Most height of an enemy. */
const FOE_HEIGHT = 92;
const PET_SCALE = 0.2;
/** Number of plants for tiles far from free cells. */
export const PLANT_COUNT = 7;

/** Clips of things. */
const clips: Record<number, [name: string, y: number]> = {
  [Kinds.box]: ['bboxmc2', MIDDLE.y],
  [Kinds.goldBox]: ['bboxmc3', MIDDLE.y],
  [Kinds.probe]: ['tanceyi', MIDDLE.y],
};
/** Kinds that disappear when the player comes to the cell. */
const gone: readonly number[] = [Kinds.probe, Kinds.trap];
const titles: Record<number, number> = { [Kinds.guard]: 1005621 /* 守关者 */, [Kinds.strong]: 1005649 /* 强敌 */ };

const MaoXianRender1Skin = skin(
  'MaoXianRender1Skin',
  { width: 120, height: 114, touchChildren: false },
  image('bg', { width: 120, height: 114 }),
  image('pic', { source: '244_json.244_2', width: 120, height: 114 }),
  group('stand', { width: 120, height: 114 }),
  label('titleLb', { look: 'heading', size: 18, x: 0, y: -15, width: 120, align: 'center' }),
);

/**
 * A cell of the board. It is free ground, or covered with leaves. If the player knows what lies there, the cell shows
 * the content, too.
 */
export class MaoXianRender1 extends skinned(View, MaoXianRender1Skin) {
  /** Whether the player can go to this cell. */
  isNear = false;
  /** Number of the plant that grows here while the cell is far from free ones. */
  grows = 0;

  show(cell: GridCell | undefined, state: number, isNear: boolean): void {
    this.isNear = isNear;
    this.bg.source = `244_json.${state >= OPEN ? 'free' : isNear ? 'near' : `far${this.grows}`}`;
    const kind = cell?.eventType ?? 0;
    const isKnown = state === OPEN ? !gone.includes(kind) : state === SEEN;
    const shown = isKnown ? kind : 0;
    this.pic.visible = shown === Kinds.stone;
    this.titleLb.text = titles[shown] ? getLanguage(titles[shown]) : '';
    UIUtil.showMc(this.stand, isNear ? 'shenchongkedianj' : '', { ...MIDDLE, name: 'steps', index: 0 });
    const [clip = '', y = 0] = clips[shown] ?? [];
    UIUtil.showMc(this.stand, clip, { x: MIDDLE.x, y, name: 'thing' });
    UIUtil.showMcFlash(this.stand, shown === Kinds.trap ? 'shanghaizhuanghua' : '', { ...MIDDLE, name: 'trap' });
    const pet = shown === Kinds.pet ? ShenChongDefinition.instance.getVo(cell!.eventId).pic : '';
    UIUtil.showMc(this.stand, pet, { ...FEET, scale: PET_SCALE, name: 'pet' });
    const foe = fightKinds.includes(shown) ? leaderOnBoard(cell!.eventId) : undefined;
    showFigure(this.stand, foe, { ...FEET, room: FOE_HEIGHT, scale: 0.6 });
  }
}
export const boardCell = part<MaoXianRender1, { grows: number }>(MaoXianRender1);
