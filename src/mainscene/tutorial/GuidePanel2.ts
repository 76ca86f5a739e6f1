import { WarData } from '../../battle/WarData';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SCREEN } from '../../core/ui/style';
import type { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import type { BattleVo } from '../campaign/tables';
import { GuideEvent } from './GuideEvents';
import { LEFT, StoryPanel, story } from './StoryPanel';
import { StoryDefinition, type StoryVo } from './tables';

const GuidePanel2Skin = skin('GuidePanel2Skin', SCREEN, story);

/** Kind of a talk for which the fight waits. */
const WAITS = 1;

/** The talk at the gate of a city, before the fight. */
export class GuidePanel2 extends skinned(StoryPanel, GuidePanel2Skin) {
  static get instance(): GuidePanel2 {
    return single(GuidePanel2);
  }

  private stage?: Pick<BattleVo, 'story_id'>;
  private type = WAITS;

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
    this.say(line);
    Stage.instance.addChild(this);
  }

  /** Speakers on the right are the guards of the gate. */
  protected override isFoe({ type }: StoryVo): boolean {
    return type !== LEFT.type;
  }

  /** Closes the talk, and lets the fight go on. */
  override hide(): void {
    super.hide();
    WarData.instance.pause = false;
    WarData.instance.pauseChange++;
  }

  protected next(): void {
    WarData.instance.duihuaNum++;
    if (this.stage) this.play(this.stage, this.type);
  }

  protected tapped(target: Component): void {
    if (target === this.btn) this.hide();
    else this.next();
  }
}
