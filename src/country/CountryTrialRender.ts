/*
 * Draws the two kinds of cells of the trial: a foe with its health, level and reward box, and a
 * chapter button with its red dot. Both read the state of the trial from CountryData at each
 * refresh and keep no copy. The list's data tells them which foe or chapter they stand for.
 */
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { card, redDot } from '../core/ui/style';
import { assign } from '../engine/assign';
import { cropViews } from '../engine/crop';
import { button, group, image, label, progressBar } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { UnitDefinition } from '../player/hero/tables';
import { showFigure } from '../widgets/heroes/figure';
import { CountryData } from './CountryData';
import { trialBox } from './TrialBox';
import type { CountryTrialVo } from './tables';

const CountryTrialRenderSkin = skin(
  'CountryTrialRenderSkin',
  { width: 142, height: 196 },
  card({}),
  image({ source: '252_json.scene', x: 6, y: 6, touchEnabled: false }),
  group('foe', { width: 142, height: 120, touchEnabled: false, touchChildren: false }),
  label('lv', { look: 'count', size: 20, x: 14, y: 8, touchEnabled: false }),
  progressBar('bar', { x: 8, y: 122, width: 126, height: 26, fill: 'red' }),
  image('beat', { source: '252_json.beaten', x: 16, y: 102, width: 110, height: 63, touchEnabled: false }),
  trialBox('reward', { x: 48, y: 148, scaleX: 0.56, scaleY: 0.56 }),
);

/** The frame around the figure. Wide parts such as wings are cut off at its edge. */
const SCENE = { x: 6, y: 6, width: 130, height: 112 };

/** One of the foes before a chapter's boss. */
export class CountryTrialRender extends skinned(ListRenderer<CountryTrialVo>, CountryTrialRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const [begin, end] = cropViews(SCENE);
    begin.position.copyFrom(SCENE);
    // The figure has to lie between the two crop views in the child order. Putting begin at the
    // figure's index pushes the figure up by one, so end goes to at + 2. With the figure at 2, the
    // order becomes begin 2, foe 3, end 4.
    const at = this.getChildIndex(this.foe);
    this.addChildAt(begin, at);
    this.addChildAt(end, at + 2);
  }

  protected refresh(): void {
    const { id, monster_level, monster_modle } = this.data;
    // What is left of the foe, as a percentage. At 40 the bar reads 40% and the figure is opaque.
    // At 0 the figure fades, the bar goes and the beaten mark appears.
    const left = CountryData.instance.trial.leftOf(id);
    this.lv.text = `Lv.${monster_level}`;
    showFigure(this.foe, UnitDefinition.instance.getMonsterModel(monster_modle), { x: 71, y: 112, room: 74 });
    this.foe.alpha = left ? 1 : 0.55;
    assign(this.bar, { maximum: 100, value: left, text: `${left}%`, visible: left > 0 });
    this.beat.visible = !left;
    this.reward.show(this.data);
  }
}

const CountryTrialStageRenderSkin = skin(
  'CountryTrialStageRenderSkin',
  { width: 112, height: 60 },
  button('btn', { width: 112, height: 60 }, redDot('dot')),
);

/** A chapter, and whether it is the one on show. */
export class CountryTrialStageRender extends skinned(
  ListRenderer<{ chapter: number; isShown: boolean }>,
  CountryTrialStageRenderSkin,
) {
  protected refresh(): void {
    const { chapter, isShown } = this.data;
    const { trial } = CountryData.instance;
    this.btn.text = getLanguage(1006700 /* 第{0}章 */, chapter);
    this.btn.kind = isShown ? 'main' : 'second';
    // Chapters up to the present one can be opened. With chapterId 3, the buttons of 1 to 3 work
    // and that of 4 doesn't.
    this.btn.enabled = chapter <= trial.chapterId;
    this.dot.visible = trial.hasNote(chapter);
  }
}
