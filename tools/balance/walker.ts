import { WIN } from '../../content/tables/campaign';
import { rows } from '../../server/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { BattleVo } from '../../src/config/tables/battle';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { FunVo } from '../../src/config/tables/FunDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import type { LordVo } from '../../src/config/tables/lineUp';
import { Bag, entriesOf } from './bag';
import { Team } from './team';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');
const functions = rows<RowOf<typeof FunVo>>('function');
const items = rows<RowOf<typeof ItemVo>>('item');
const drops = rows<RowOf<typeof DropVo>>('drop_list');
const lord = rows<RowOf<typeof LordVo>>('lord', 'level');

/** Functions that open the places of the line-up: six in front, four in reserve. */
const PLACES = [63, 64, 65, 66, 67, 10068, 68, 69, 70, 10071];
const FIRST_TEAM = [0, 1001, 1004];
const USABLE = 1;
const CHOICE = 5;
/** Idle time counts in steps of five minutes. */
const HOUR = 12;
/** Hours between looking in: a night, then every second hour. */
const WAITS = [8, 2, 2, 2, 2, 2, 2, 2, 2];
/** Stages that somebody has the patience for at once. */
const PATIENCE = 30;

export interface Habits {
  /** Percent more for idle time. */
  idle: number;
  /** Hours of idle rewards that are taken at once each day. */
  quickHours: number;
  /** What is bought every day. */
  bought: string;
  /** Heroes from elsewhere, by the day. */
  joins: Record<number, number>;
}

/**
 * Somebody who plays the campaign and lives on what it gives: idle time, wins, chests and whoever joins on the way.
 * All costs and gains are the tables' own. What other modes give comes on top in the game.
 */
export class Walker {
  stage = 1;
  level = 1;
  day = 0;
  private bag = new Bag();
  private team = new Team(this.bag);
  private picks = 0;

  constructor(private habits: Habits) {
    for (const id of FIRST_TEAM) this.team.join(id);
  }

  get isDone(): boolean {
    return !stages.find(this.stage);
  }
  get power(): number {
    return this.team.power(this.stage);
  }

  playDay(): void {
    const { idle, quickHours, bought, joins } = this.habits;
    this.day++;
    this.receive(bought);
    if (joins[this.day]) this.team.join(joins[this.day]);
    WAITS.forEach((hours, k) => {
      const waited = k ? hours : quickHours + (this.day > 1 ? hours : 0);
      this.idle(waited * HOUR * (1 + idle / 100));
      for (let wins = 0; wins < PATIENCE; wins++) {
        if (wins % 3 === 0) this.prepare();
        if (!this.win()) break;
      }
    });
  }

  private prepare(): void {
    const isOpen = (id: number) => this.stage > Number(functions.find(id)?.condition?.slice(2) || 0);
    this.team.arrange(PLACES.filter(isOpen).length);
    this.team.grow(this.level, this.stage);
  }

  private idle(steps: number): void {
    this.receive((stages.find(this.stage) ?? stages.all.at(-1)!).offline_reward, steps);
  }

  private win(): boolean {
    const stage = stages.find(this.stage);
    if (!stage || this.level < stage.player_level! || this.power < stage.fighting!) return false;
    this.idle(WIN);
    this.receive(stage.gk_reward);
    this.receive(stage.city_reward);
    this.stage++;
    return true;
  }

  private receive(reward: string | undefined, times = 1): void {
    for (const [coding, id, each] of entriesOf(reward)) {
      const count = Math.floor(each * times);
      if (coding === 'hero') this.team.join(id);
      else if (coding === 'equip') this.team.wear(id);
      else if (coding === 'drop') this.receive(this.pick(drops.find(id)!.random_reward!));
      else if (coding === 'item' && items.find(id)!.reward) this.open(id, count);
      else this.bag.add(coding, id, count);
    }
    for (let exp = lord.find(this.level)?.exp; exp && this.bag.pay(`[lord_exp:-1:${exp}]`); ) {
      exp = lord.find(++this.level)?.exp;
    }
  }

  private open(id: number, count: number): void {
    const { type, reward } = items.find(id)!;
    for (let k = 0; k < count; k++) {
      if (type === CHOICE) this.receive(this.pick(reward!));
      else if (type === USABLE) this.receive(reward);
    }
  }

  /** One after the other in place of chance, so that every walk is the same. */
  private pick(choices: string): string {
    const all = choices.match(/\[[^\]]+\]/g)!;
    return all[this.picks++ % all.length];
  }
}
