import { GameTable, keyedRows, num, readRows, record, text } from '../../config/loading/table';
import { getConfig } from '../../core/startup/config';
import { single } from '../../engine/single';
import { AT_ONCE, STEP_BY_STEP } from './rules';

/** A step of the tutorial. Places and sizes are two numbers joined by ";". */
export class GuideVo extends record({
  id: num,
  type: num,
  group: num,
  /** From 1. */
  step: num,
  /** Middle of what is to be tapped, and the size of the light around it; without a size, all touches pass. */
  xy: text,
  xy_size: text,
  /** Name of the part that is to be tapped, or of the list that it lies in. */
  part: text,
  /** What is said first; 0: nothing. */
  story_id: num,
  /** The way that the announcement of a new function leads. */
  guide: text,
  /** 1: the server remembers it. */
  save: num,
  /** The function whose opening starts the group; stands on the group's first step. */
  function_id: num,
  /** 1: the next step follows at once. */
  next: num,
  /** 1: the battle that waits goes on. */
  start: num,
  /** Played in place of talk and hand. */
  animation: text,
  /** 2: the hand points from the other side. */
  direction: num,
  /** How the place moves down on longer screens: 1 by all that they are longer, 2 by half of it. */
  screen: num,
}) {
  /** Done. */
  state = false;

  /** Whether the step only shows the way: the player may also do something else first. */
  get isHint(): boolean {
    return !!this.xy && !this.xy_size;
  }
}

/** The steps of the tutorial by group, and how far the player is. */
export class GuideDefinition extends GameTable {
  static get instance(): GuideDefinition {
    return single(GuideDefinition);
  }

  /** Step 1 stands first. A number that no step has leaves a gap. */
  private groups: Record<number, GuideVo[]> = {};

  constructor() {
    super();
    for (const row of readRows('guide_main', GuideVo)) {
      this.groups[row.group] ??= [];
      this.groups[row.group][row.step - 1] = row;
    }
  }

  /** Takes the progress of the groups that it names; the others stay as they are. */
  initGuide(progress: Record<number, number | string> = {}): void {
    for (const [group, done] of Object.entries(progress)) {
      for (const step of this.stepsOf(group)) {
        if (step.type === STEP_BY_STEP) step.state = step.step <= Number(done);
        if (step.type === AT_ONCE) step.state = Number(done) > 0;
      }
    }
  }

  clearGuide(): void {
    for (const group of Object.keys(this.groups)) this.delGuide(group);
  }
  delGuide(group: number | string): void {
    for (const step of this.stepsOf(group)) step.state = false;
  }

  getGuide(group: number, step = 1): GuideVo | undefined {
    return this.groups[group]?.[step - 1];
  }

  /** Whether a group only shows the way, and lets the player do anything else. */
  isFree(group: number): boolean {
    return !!this.getGuide(group)?.isHint;
  }

  /** The group that a function's opening starts, by its first step. */
  getVo(functionId: number): GuideVo | undefined {
    return Object.values(this.groups).find(([first]) => first?.function_id === functionId)?.[0];
  }

  /** The step that comes next. */
  getNowGuide(group: number): GuideVo | undefined {
    return this.stepsOf(group).find(({ state }) => !state);
  }

  /** Marks all steps up to this one as done, and none behind it. */
  completeGuide({ group, step }: GuideVo): void {
    for (const row of this.stepsOf(group)) row.state = row.step <= step;
  }

  isGuideComplete(group: number): boolean {
    if (getConfig('guide') === 0) return true;
    const steps = this.stepsOf(group);
    return steps.length > 0 && steps.every(({ state }) => state);
  }
  /** What no step has is done. */
  isGuideStepComplete(group: number, step: number): boolean {
    return getConfig('guide') === 0 || (this.getGuide(group, step)?.state ?? true);
  }

  /** All steps of a group by their numbers, some of which may be missing. */
  getAll(group: number | string): GuideVo[] {
    return this.groups[Number(group)] ?? [];
  }
  private stepsOf(group: number | string): GuideVo[] {
    return Object.values(this.getAll(group));
  }
}

/** A line of a dialogue. */
export class StoryVo extends record({
  id: num,
  /** The dialogue, and the line's place in it from 1. */
  story_id: num,
  group: num,
  /** Empty: the player. */
  npc_name: text,
  npc_pic: text,
  /** 1: stands on the left. */
  type: num,
  content: text,
  /** Words for the places in the line, joined by ";". */
  txt_colour: text,
  /** Place of a speaker who stands neither left nor right. */
  npc_xy: text,
  voice: text,
  /** 1: looks the other way. */
  reverse: num,
}) {}

export class StoryDefinition extends keyedRows('client_story', StoryVo, 'id') {
  static get instance(): StoryDefinition {
    return single(StoryDefinition);
  }

  getVo(dialogue: number, line: number): StoryVo | undefined {
    return this.rows.find(({ story_id, group }) => story_id === dialogue && group === line);
  }
}
