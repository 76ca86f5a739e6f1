/*
 * Draws the two kinds of mine on the mine screen. YewaiRender gets its mine from the caller and
 * keeps it in data, so that a tap on it can be traced to that mine. YewaiMainRender takes the
 * player's own mine from YewaiData and runs a countdown, whose end asks the server for the state
 * again. Both hide themselves when there is no mine.
 */
import { GRADES } from '../../../config/grades';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { well } from '../../../core/ui/style';
import { group, image, label } from '../../../engine/kit';
import { part, skin, skinned, View } from '../../../engine/skin';
import { gradeOf, nameGrade } from '../../../widgets/modes/grades';
import { YewaiDefinition } from '../tables';
import { YewaiData, type YewaiDiggingsInfo } from '../YewaiData';
import { YewaiEvent } from '../YewaiEvents';
import { showMiner } from './miner';
import { TRIES } from './rules';

/**
 * Shared by the labels below. It is spread first, so a label can replace a value, as nameLb does
 * with its look.
 */
const line = { look: 'count', left: 6, right: 6, align: 'center', fit: true } as const;

const YewaiRenderSkin = skin(
  'YewaiRenderSkin',
  { width: 140, height: 154 },
  image('vein', { y: 20, touchEnabled: false }),
  group('stand', { width: 140, height: 100, touchEnabled: false, touchChildren: false }),
  well(
    { x: 0, y: 104, width: 140, height: 50, touchEnabled: false },
    label('nameLb0', { ...line, size: 18, top: 2 }),
    label('nameLb', { ...line, size: 18, top: 24 }),
  ),
  image('rob', { source: '217_json.rob', x: -24, y: 108, width: 40, height: 40, touchEnabled: false }),
);

/** Another player's mine. Swords show if the player can rob it. */
export class YewaiRender extends skinned(View, YewaiRenderSkin) {
  /**
   * The mine drawn here, or undefined for an empty place. The panel reads it when the spot is
   * tapped.
   */
  data?: YewaiDiggingsInfo;

  show(mine: YewaiDiggingsInfo | undefined, looksRight: boolean, place: number): void {
    // Set before the early return, so that an empty place does not keep the mine it had before.
    this.data = mine;
    this.visible = !!mine;
    if (!mine) return;
    const { type, roleBaseInfoDto, recPlunderNum } = mine;
    nameGrade(this.nameLb0, type, YewaiDefinition.instance.getVo(type).name);
    this.nameLb.text = `(${roleBaseInfoDto.nickname})`;
    showMiner(this.stand, type, { x: 70, y: 100, scale: 0.8, looksRight, digs: true, place });
    this.vein.source = `217_json.vein${gradeOf(type)}`;
    // The figure stands at x 70. The vein begins at 72 if the figure looks right and at -52 if it
    // looks left, which puts it on the side the figure faces.
    this.vein.x = looksRight ? 72 : -52;
    // Mines of the highest grade can't be robbed, nor can those already robbed TRIES times. The
    // panel's visit() tests the same two rules and the time left as well.
    this.rob.visible = gradeOf(type) < GRADES && recPlunderNum < TRIES;
  }
}
export const mineSpot = part(YewaiRender);

const YewaiMainRenderSkin = skin(
  'YewaiMainRenderSkin',
  { width: 206, height: 226, touchThrough: true },
  group('stand', { width: 188, height: 130, touchEnabled: false, touchChildren: false }),
  well(
    { x: 18, y: 142, width: 188, height: 78, touchEnabled: false },
    label('nameLb0', { ...line, size: 20, top: 3 }),
    label('nameLb', { ...line, look: 'gain', size: 18, top: 28, textId: 1002825 /* (我的矿) */ }),
    label('timeLb', { ...line, size: 18, top: 51 }),
  ),
);

/** The player's own mine, and the time until it is done. */
export class YewaiMainRender extends skinned(View, YewaiMainRenderSkin) {
  refresh(): void {
    const { myKuang, endSec } = YewaiData.instance;
    this.visible = !!myKuang;
    // Stopped before the check below, so that no countdown runs on for a mine that is gone or
    // replaced.
    stopCountdown(this.timeLb);
    if (!myKuang) return;
    nameGrade(this.nameLb0, myKuang.id, myKuang.name);
    showMiner(this.stand, myKuang.id, { x: 94, y: 130, scale: 1, digs: true });
    const text = (left: number) => TimeUtil.format(left, true) + getLanguage(1002811 /* 后完成 */);
    // A finished mine shows zero and starts no countdown. Otherwise each redraw could lead to
    // another request through done.
    if (timeLeft(endSec) <= 0) this.timeLb.text = text(0);
    else {
      countDown(this.timeLb, endSec, {
        text,
        // The answer to this request brings the new state of the mine.
        done: () => MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiEvent({ opens: true })),
      });
    }
  }
}
export const ownMine = part(YewaiMainRender);
