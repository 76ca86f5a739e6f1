/*
 * Draws the two kinds of entries on the ladder screen: the cards of opponents and the rows of
 * leaders. Both fill their parts from their data in refresh. The card takes its figure, name and
 * swords from RivalRender and adds an emblem and a picture for the result.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { powerText } from '../../core/util/AutoUtil';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { Challenge, LadderLeader } from './ArenaData';
import { stepPic } from './ArenaStepPic';
import { RivalRender, rival } from './RivalRender';
import { Opponents } from './rules';
import { ArenaStepDefinition } from './tables';

const ArenaStepRenderSkin = skin(
  'ArenaStepRenderSkin',
  { width: 240, height: 270 },
  rival(),
  stepPic('emblem', { x: -15, y: 200, scaleX: 0.7, scaleY: 0.7 }),
  image('state', { x: 112, y: 112, touchEnabled: false }),
);

/** An opponent on the ladder. The player can fight each one only once. */
export class ArenaStepRender extends skinned(RivalRender<Challenge>, ArenaStepRenderSkin) {
  protected override childrenCreated(): void {
    this.emblem.look = 'count';
    this.emblem.lvTxt.setLooks({ size: 26 });
  }

  /**
   * Swords and result picture exclude each other: an open opponent has the swords, a beaten one
   * gets picture 211_11, and one with another status gets 211_10.
   */
  protected refresh(): void {
    const { status, fighting, gradingId, star } = this.data;
    this.showRival(status === Opponents.open);
    this.zdl.text = powerText(fighting);
    this.emblem.setData(gradingId, star);
    this.state.visible = status !== Opponents.open;
    this.state.source = status === Opponents.beaten ? '211_json.211_11' : '211_json.211_10';
  }
}

/**
 * Spread first in each label, so a later entry wins: zdl replaces the look "count" with "gain".
 */
const line = { look: 'count', y: 6, fit: true } as const;

const ArenaStepRankRenderSkin = skin(
  'ArenaStepRankRenderSkin',
  { width: 372, height: 34, touchEnabled: false, touchChildren: false },
  image('rankPic', { width: 32, height: 32 }),
  label('lv', { ...line, x: 38, width: 118 }),
  label('nameLb', { ...line, x: 160, width: 126 }),
  label('zdl', { ...line, look: 'gain', size: 20, x: 290, width: 80, align: 'right' }),
);

/** One of the best three players on the ladder. */
export class ArenaStepRankRender extends skinned(ListRenderer<LadderLeader>, ArenaStepRankRenderSkin) {
  protected refresh(): void {
    const { rank, gradingId, star, name, fighting } = this.data;
    // The rank is the last digit of the picture's name, so rank 1 shows ui_81 and rank 3 shows
    // ui_83.
    this.rankPic.source = `ui_json.ui_8${rank}`;
    this.lv.text = `${ArenaStepDefinition.instance.getVo(gradingId)?.name} ${getLanguage(1001160 /* {0}星 */, star)}`;
    this.nameLb.text = name;
    this.zdl.text = powerText(fighting);
  }
}
