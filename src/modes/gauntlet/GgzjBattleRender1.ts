/*
 * Draws one fight of the shown stage from its table row and the state in GgzjBattleData. The state
 * decides between three looks: won, next, and later. The cell handles no taps itself:
 * GgzjBattleModule compares the touched part with `box` and `prizeBox`.
 */
import { leaderOf } from '../../battle/tables';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { filling, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { area, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { showFigure } from '../../widgets/heroes/figure';
import { GgzjBattleData } from './GgzjBattleData';
import type { GgzjBattleVo } from './tables';

const MOST_HEIGHT = 128;
/** Colour over the boxes of fights that come after the next one. */
const SHADOW = 0x9a90a8;

/**
 * The ground, the figure, the mark and the name ignore touches, so they can't cover the cell or
 * its box for a tap. `box` comes last and lies over `prizeBox`.
 */
const GgzjBattleRender1Skin = skin(
  'GgzjBattleRender1Skin',
  { width: 184, height: 204 },
  image('ground', { touchEnabled: false }),
  group('stand', { width: 184, height: 184, touchEnabled: false, touchChildren: false }),
  image('wonMark', { source: '236_json.won', x: 60, y: 54, touchEnabled: false }),
  well(
    { x: 44, y: 166, width: 96, height: 36, touchEnabled: false },
    label('nameLb', {
      look: 'body',
      ...filling(6),
    }),
  ),
  group('fight', { x: 92, y: 0, touchEnabled: false, touchChildren: false }),
  image('prizeBox', { source: 'ui_json.ui_box3', x: 138, y: 116, width: 62, height: 56 }),
  area('box', { x: 128, y: 102, width: 76, height: 76, touchChildren: false }),
);

/** A fight, with its leader, its box, and whether the player has won it. */
export class GgzjBattleRender1 extends skinned(ListRenderer<GgzjBattleVo>, GgzjBattleRender1Skin) {
  protected refresh(): void {
    const gauntlet = GgzjBattleData.instance;
    const { id } = this.data;
    // With a `level` of 7, fight 6 is won, 7 is next and 8 is later. With 0, the chapter is
    // finished: no fight is next, and each one counts as won.
    const isNext = id === gauntlet.level;
    const isWon = gauntlet.isWon(id);
    const isFull = isWon && gauntlet.getBool(id);

    this.ground.source = `236_json.${isNext ? 'next' : isWon ? 'past' : 'later'}`;
    this.nameLb.text = gauntlet.labelOf(id);
    this.nameLb.color = isNext ? '#ffe08a' : '#ffffff';
    this.wonMark.visible = isWon;
    this.stand.alpha = isWon ? 0.6 : 1;
    showFigure(this.stand, leaderOf(gauntlet.getmonsterGroup(this.data)), { x: 92, y: 150, room: MOST_HEIGHT });
    UIUtil.showMc(this.fight, isNext ? 'gongjitexiao' : '', { scale: 0.7, name: 'fight' });
    // The plain box shows until the fight is won, and the animated one from then until it is
    // opened. After that, both are hidden.
    this.prizeBox.visible = !isWon;
    this.prizeBox.tint = isNext ? 0xffffff : SHADOW;
    this.box.visible = isFull;
    // Cells are redrawn in place, so an empty name is passed when there is nothing to play.
    UIUtil.showMc(this.box, isFull ? 'bboxmc3' : '', { x: 38, y: 44, scale: 0.72, name: 'chest' });
  }
}
