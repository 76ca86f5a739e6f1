/*
 * Draws one place among the best players of an expedition chapter: a standing figure, a rank
 * picture and three lines of text. The owner makes it through rankPlace and calls show with each
 * new record. Each call overwrites all the parts, so one cell can serve chapter after chapter.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { group, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { showPlayer } from '../../widgets/heroes/figure';
import type { CopyGloryRankVo } from './CopyData';
import { LENGTH } from './rules';

const PLACE_WIDTH = 176;
/**
 * Starts 6 in and is 12 narrower than the place, which leaves the same margin of 6 on both sides.
 */
const line = { x: 6, width: PLACE_WIDTH - 12, align: 'center', fit: true, touchEnabled: false } as const;

const CopyGloryRankRenderSkin = skin(
  'CopyGloryRankRenderSkin',
  { width: PLACE_WIDTH, height: 140, touchChildren: false },
  group('figure', { x: PLACE_WIDTH / 2, y: -2 }),
  image('rank', { x: -4, y: -50, width: 48, height: 48 }),
  label('nameLb', { look: 'body', y: 18, ...line }),
  label('stageLb', { look: 'value', size: 20, y: 50, ...line }),
  label('time', { look: 'note', y: 76, ...line }),
);

/** One of the best players of a chapter. */
export class CopyGloryRankRender extends skinned(View, CopyGloryRankRenderSkin) {
  pid = 0;

  show({ pid, rank, name, stageId, runTime, picId, titleId }: CopyGloryRankVo): void {
    this.pid = pid;
    this.rank.source = `ui_json.ui_8${rank}`;
    this.nameLb.text = name;
    // Stage ids run on through all chapters. With LENGTH 10, id 13 shows as 3, and id 20 gives
    // remainder 0, which becomes 10.
    this.stageLb.text = getLanguage(1001604 /* 第{0}关 */, stageId % LENGTH || LENGTH);
    this.time.text = TimeUtil.getLastTime(runTime);
    showPlayer(this.figure, { pictureId: picId, titleId }, { x: 0, y: 0, room: 176, scale: 0.9 });
  }
}
export const rankPlace = part(CopyGloryRankRender);
