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
import { LEFT, PATIENCE, StoryPanel, story } from './StoryPanel';
import { StoryDefinition, type StoryVo } from './tables';

const GuidePanel2Skin = skin('GuidePanel2Skin', SCREEN, story);

/** 1: the fight waits until they have talked. */
const HELD = 1;
/** Characters that are read in a second. */
const READ = 6;

/** What is said at the gate of a city, before the fight. */
export class GuidePanel2 extends skinned(StoryPanel, GuidePanel2Skin) {
  static get instance(): GuidePanel2 {
    return single(GuidePanel2);
  }

  private vo?: Pick<BattleVo, 'story_id'>;
  private type = HELD;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.visible = false;
  }

  play(stage: Pick<BattleVo, 'story_id'>, type = HELD): void {
    this.vo = stage;
    this.type = type;
    super.show();
    this.fallSilent();
    const { duihuaNum } = WarData.instance;
    const line = type === HELD ? StoryDefinition.instance.getVo(stage.story_id, duihuaNum) : undefined;
    if (!line) {
      this.hide();
      // The server holds the first blow back for it.
      MvcEventDispatcher.dispatch(CORE, new GuideEvent({ id: stage.story_id, step: duihuaNum - 1 }));
      return;
    }
    this.say(line);
    Stage.instance.addChild(this);
  }

  /** Who guards the gate stands on the right. */
  protected override isFoe({ type }: StoryVo): boolean {
    return type !== LEFT.type;
  }

  /** The fight goes on. */
  override hide(): void {
    super.hide();
    WarData.instance.pause = false;
    WarData.instance.pauseChange++;
  }

  /** Fights wait no longer than it takes to read. */
  protected override patienceFor({ content }: StoryVo): number {
    return Math.min(PATIENCE, 2 + Math.ceil(content.length / READ));
  }

  protected goOn(): void {
    WarData.instance.duihuaNum++;
    if (this.vo) this.play(this.vo, this.type);
  }

  protected tapped(target: Component): void {
    if (target === this.btn) this.hide();
    else this.goOn();
  }
}
