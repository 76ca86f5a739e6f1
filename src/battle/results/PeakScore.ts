/*
 * Shows the new score with its gain or loss, the badge and name of its segment, and a bar for the
 * way through that segment. The scores come from `FristZhdData`, where `code` is the score before
 * and `code2` the one after, and the segment comes from a table. `show` fills the parts anew each
 * time, and a risen score also sends light over the bar.
 */
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { getLanguage } from '../../core/text/LanguageManager';
import { UIPanel } from '../../core/ui/UIComponent';
import { FristZhdData } from '../../crossserver/peak/FristZhdData';
import { fristZhdDefinition } from '../../crossserver/peak/tables';
import { image, label, richLabel } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';

const BAR_WIDTH = 350;
const GAIN_COLOR = '#28721a';
const LOSS_COLOR = '#c8301a';

const PeakScoreSkin = skin(
  'PeakScoreSkin',
  { width: 584, height: 240, touchEnabled: false, touchChildren: false },
  image('badge', { x: 12, y: 20, width: 162, height: 140 }),
  label('segmentLb', { look: 'onPaper', x: 0, y: 168, width: 186, align: 'center', fit: true }),
  richLabel('scores', { look: 'headingOnPaper', x: 198, y: 32, width: BAR_WIDTH, align: 'center', fit: true }),
  image({ source: 'kit_json.track', x: 194, y: 80, width: BAR_WIDTH + 8, height: 34 }),
  image('hp', { source: 'kit_json.fillGold', x: 198, y: 86, height: 22 }),
  image('ribbon', { source: 'kit_json.ribbon', x: 248, y: 134, width: 250, height: 76 }),
  label('streak', { look: 'body', x: 298, y: 146, width: 150, align: 'center', fit: true }),
);

/** What a peak battle did to the player's score, and how far the next badge is. */
export class PeakScore extends skinned(UIPanel, PeakScoreSkin) {
  private progress?: FrameMovieClip;

  /**
   * Reads the data itself, so that `WarResult` can ask before it calls `show`. An unchanged score
   * does not count as risen.
   */
  get hasRisen(): boolean {
    const { code: before, code2: score = 0 } = FristZhdData.instance;
    return score > before;
  }

  override show(): void {
    super.show();
    this.progress?.destroy();
    const { code: before, code2: score = 0, lianshNum: streak } = FristZhdData.instance;
    this.streak.visible = this.ribbon.visible = streak > 0;
    this.streak.text = getLanguage(1007953 /* {0}连胜 */, streak);
    const segment = fristZhdDefinition.instance.getVo1(score);
    if (!segment) return;
    const { picture, segment_name, score_min, score_max, max_segment } = segment;
    this.badge.source = `265_json.${picture}`;
    this.segmentLb.text = segment_name;
    const change = score - before;
    // A rise from 100 to 120 in a segment that ends at 199 reads `120(+20)/199`. Without a change
    // the bracket is dropped, and the top segment shows no limit.
    this.scores.runs = [
      { text: String(score) },
      ...(change ? [{ text: `(${change > 0 ? '+' : ''}${change})`, color: change > 0 ? GAIN_COLOR : LOSS_COLOR }] : []),
      ...(max_segment ? [] : [{ text: `/${score_max}` }]),
    ];
    // The bar begins at the last score of the segment below, or at 0.
    const below = score_min ? score_min - 1 : 0;
    // In a segment from 100 to 199 a score of 120 gives 21 of 100, so the bar is 73.5 pixels wide.
    // The top segment gives 1 of 1, a full bar.
    const [value, span] = max_segment ? [1, 1] : [score - below, score_max - below];
    this.hp.visible = value > 0;
    this.hp.width = Math.min(BAR_WIDTH, (BAR_WIDTH * value) / span);
    if (this.hasRisen) this.gleam();
  }

  /** Light runs over the bar for a second. */
  private gleam(): void {
    const gleam = new FrameMovieClip('jindutiao');
    this.progress = this.addChild(gleam);
    gleam.position.set(this.hp.x + 180, this.hp.y + 10);
    gleam.scale.set(1.96, 2.4);
    gleam.gotoAndPlay(1, -1);
    // The timer holds this very clip and not `progress`, which a later `show` may have replaced by
    // then.
    this.after(1000, () => gleam.destroy());
  }
}
export const peakScore = part(PeakScore);
