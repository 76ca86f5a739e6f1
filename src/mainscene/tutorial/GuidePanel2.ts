import { WarData } from '../../battle/WarData';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import type { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { RoleData } from '../../player/RoleData';
import type { BattleVo } from '../campaign/tables';
import { GuideEvent } from './GuideEvents';
import { LEFT, LINE_SECONDS, StoryPanel, story } from './StoryPanel';
import { StoryDefinition, type StoryVo } from './tables';

const GuidePanel2Skin = skin('GuidePanel2Skin', SCREEN, story);

/** Kind of a talk for which the fight waits. */
const WAITS = 1;
/** Characters that are read in a second. */
const READING_PACE = 6;

/** What a foe says if the player already has a hero who looks the same. */
const excuses = [1016203 /* 你桌上那个我管吃… */, 1016204 /* 我已经在你桌上了… */, 1016205 /* 桌上给我留着碗，… */];
const excuseOf = ({ story_id }: StoryVo): string => getLanguage(excuses[story_id % excuses.length]);

/** The talk at the gate of a city, before the fight. */
export class GuidePanel2 extends skinned(StoryPanel, GuidePanel2Skin) {
  static get instance(): GuidePanel2 {
    return single(GuidePanel2);
  }

  private stage?: Pick<BattleVo, 'story_id'>;
  private type = WAITS;
  /** The line before which the foe has made one of the `excuses`. */
  private excused?: StoryVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.visible = false;
  }

  play(stage: Pick<BattleVo, 'story_id'>, type = WAITS): void {
    this.stage = stage;
    this.type = type;
    super.show();
    this.fallSilent();
    const { duihuaNum } = WarData.instance;
    const line = type === WAITS ? StoryDefinition.instance.getVo(stage.story_id, duihuaNum) : undefined;
    if (!line) {
      this.hide();
      // The server waits for this message before the first blow.
      MvcEventDispatcher.dispatch(CORE, new GuideEvent({ id: stage.story_id, step: duihuaNum - 1 }));
      return;
    }
    this.excused = this.excused !== line && this.isTwin(line) ? line : undefined;
    this.say(this.excused ? { ...line, content: excuseOf(line) } : line);
    Stage.instance.addChild(this);
  }

  /** Speakers on the right are the guards of the gate. */
  protected override isFoe({ type }: StoryVo): boolean {
    return type !== LEFT.type;
  }

  /** Whether this is the first line of a foe who looks like one of the player's heroes. */
  private isTwin(line: StoryVo): boolean {
    const isOfSpeaker = ({ story_id, npc_pic }: StoryVo) => story_id === line.story_id && npc_pic === line.npc_pic;
    const isFirst = StoryDefinition.instance.rows.find(isOfSpeaker) === line;
    return isFirst && this.isFoe(line) && RoleData.instance.heroList.some(({ pic }) => pic === line.npc_pic);
  }

  /** Closes the talk, and lets the fight go on. */
  override hide(): void {
    super.hide();
    WarData.instance.pause = false;
    WarData.instance.pauseChange++;
  }

  /** The fight waits only as long as players need to read the line. */
  protected override patienceFor({ content }: StoryVo): number {
    return Math.min(LINE_SECONDS, 2 + Math.ceil(content.length / READING_PACE));
  }

  protected goOn(): void {
    if (!this.excused) WarData.instance.duihuaNum++;
    if (this.stage) this.play(this.stage, this.type);
  }

  protected tapped(target: Component): void {
    if (target === this.btn) this.hide();
    else this.goOn();
  }
}
