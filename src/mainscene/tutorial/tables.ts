import { GameTable, keyedRows, num, readRows, record, text } from '../../config/loading/table';
import { getConfig } from '../../core/startup/config';
import { single } from '../../engine/single';
import { AT_ONCE, STEP_BY_STEP } from './rules';

/** A step of the tutorial. Places and sizes are two numbers joined by ";". */
export class GuideVo extends record({
  id: num,
  type: num,
  group: num,
  /** Counts from 1. */
  step: num,
  /** Middle of the target, and the size of the light around it. */
  xy: text,
  xy_size: text,
  /** The talk before the step; 0 for none. */
  story_id: num,
  /** The way to the function that is announced. */
  guide: text,
  /** 1: the server remembers the step. */
  save: num,
  /** The function whose opening begins the group. Only the group's first step has it. */
  function_id: num,
  /** 1: the next step follows at once. */
  next: num,
  /** 1: lets the waiting battle go on. */
  start: num,
  /** Played in place of talk and hand. */
  animation: text,
  /** 2: the hand is mirrored. */
  direction: num,
  /** How the target moves down on longer screens: 1 by the whole extra height, 2 by half of it. */
  screen: num,
}) {
  /** Whether the step is done. */
  state = false;
}

/** The steps of the tutorial by group, and how far the player is. */
export class GuideDefinition extends GameTable {
  static get instance(): GuideDefinition {
    return single(GuideDefinition);
  }

  /** The steps of each group, from step 1 on. Numbers without a step are gaps. */
  private groups: Record<number, GuideVo[]> = {};

  constructor() {
    super();
    for (const row of readRows('guide_main', GuideVo)) {
      this.groups[row.group] ??= [];
      this.groups[row.group][row.step - 1] = row;
    }
  }

  /** Takes the progress of some groups. The others stay as they are. */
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

  /** The first step of the group that a function's opening begins. */
  getVo(functionId: number): GuideVo | undefined {
    return Object.values(this.groups).find(([first]) => first?.function_id === functionId)?.[0];
  }

  /** The first step of a group that isn't done. */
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
  /** Whether a step is done. A step that doesn't exist counts as done. */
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
  /** Empty for the player. */
  npc_name: text,
  npc_pic: text,
  /** 1 for speakers on the left. */
  type: num,
  content: text,
  /** Words to put into the line, joined by ";". */
  txt_colour: text,
  /** Place of a speaker who isn't on the left or right. */
  npc_xy: text,
  voice: text,
  /** 1: the speaker is mirrored. */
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
