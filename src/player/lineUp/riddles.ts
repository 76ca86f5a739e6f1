import { ARMS, MAGIC, Reaches } from '../../battle/rules';
import { leaderOf, MonsterGroupDefinition, SkillDefinition, unitsOf } from '../../battle/tables';
import { UI_ID_FORMATION } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';
import { STAGES } from '../../mainscene/campaign/rules';
import type { HeroVo } from '../hero/HeroVo';
import type { UnitVo } from '../hero/UnitVo';
import { RoleData } from '../RoleData';
import { LAST_FRONT } from './rules';

// Some foes on the road are a riddle: they beat most line-ups, and fall to another one without any growth.

interface Riddle {
  /** Whether such a foe leads the next fight. */
  isAskedBy: (leader: UnitVo) => boolean;
  isSolvedBy: (fighters: HeroVo[]) => boolean;
  /** Whoever helps, where others have to come along. */
  wants?: (hero: HeroVo) => boolean;
  /** Ids of texts: what the defeat says, the advice with how to follow it, and the note beside the line-up. */
  lost: number;
  advice: number;
  how: number;
  warning: number;
  praise: number;
}

/** The last place of the front row. */
const LAST_IN_ROW = 3;
/** How many may be left in the back row, and how many casters make the difference. */
const [FEW, CASTERS] = [2, 2];

const strikes = (reach: number) => (leader: UnitVo) => SkillDefinition.instance.getVo(leader.skill).isActType(reach);
const inFront = (heroes: HeroVo[]) => heroes.filter(({ teamPos }) => teamPos <= LAST_IN_ROW).length;
const casts = ({ act_type }: HeroVo): boolean => act_type === MAGIC;

const riddles: Riddle[] = [
  {
    isAskedBy: strikes(Reaches.front),
    isSolvedBy: (fighters) => inFront(fighters) <= 1,
    lost: 1011602 /* {0}一扫，站前… */,
    advice: 1011600 /* 前排只留一人 */,
    how: 1011601 /* 其余的人拖到后排 */,
    warning: 1011603 /* 他扫前排！ 只留… */,
    praise: 1011604 /* 好阵！ 他扫不着… */,
  },
  {
    isAskedBy: strikes(Reaches.back),
    isSolvedBy: (fighters) => inFront(fighters) === LAST_IN_ROW || fighters.length - inFront(fighters) <= FEW,
    lost: 1012350 /* {0}隔空一拳，… */,
    advice: 1012351 /* 前排站满三人 */,
    how: 1012352 /* 把后排的人拖到前… */,
    warning: 1012353 /* 他专打后排！ 前… */,
    praise: 1012354 /* 好阵！ 他打不着… */,
  },
  {
    isAskedBy: ({ resists }) => resists === ARMS,
    isSolvedBy: (fighters) => fighters.filter(casts).length >= CASTERS,
    wants: casts,
    lost: 1012355 /* {0}刀枪不入，… */,
    advice: 1012356 /* 带两名会法术的英… */,
    how: 1012357 /* 点英雄，换人上阵 */,
    warning: 1012358 /* 刀枪不入！ 带两… */,
    praise: 1012359 /* 好！法术 伤得了… */,
  },
  {
    isAskedBy: ({ resists }) => resists === MAGIC,
    isSolvedBy: (fighters) => fighters.filter(casts).length <= CASTERS,
    wants: (hero) => !casts(hero),
    lost: 1012360 /* {0}用锅接住了… */,
    advice: 1012361 /* 会法术的最多留两… */,
    how: 1012362 /* 点英雄，换上刀枪… */,
    warning: 1012363 /* 她接法术！ 会法… */,
    praise: 1012364 /* 好！刀枪 她接不… */,
  },
];

/** Who leads a stage's foes, and asks what. Advice for each hero asks for it: foes are read once for each stage. */
class Foes {
  private known?: { group: number; asked?: Riddle & { leader: UnitVo } };

  at(group: number): (Riddle & { leader: UnitVo }) | undefined {
    if (this.known?.group !== group) this.known = { group, asked: this.read(group) };
    return this.known.asked;
  }

  private read(group: number): (Riddle & { leader: UnitVo }) | undefined {
    const leader = leaderOf(unitsOf(MonsterGroupDefinition.instance.find(group)?.group_config));
    const riddle = leader && riddles.find(({ isAskedBy }) => isAskedBy(leader));
    return riddle && { ...riddle, leader };
  }
}

/** The riddle of the player's next fight, with whoever asks it. */
export function nextRiddle(): (Riddle & { leader: UnitVo; isSolved: boolean }) | undefined {
  const { nowBattleVo, onRearHeroList, dungeonId } = RoleData.instance;
  // Only the first city asks: whoever is further needn't read its foes.
  const asked = dungeonId <= STAGES && single(Foes).at(nowBattleVo?.monster_id ?? 0);
  if (!asked) return undefined;
  const fighters = onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_FRONT);
  return { ...asked, isSolved: asked.isSolvedBy(fighters) };
}

const unsolved = () => {
  const riddle = nextRiddle();
  return riddle?.isSolved ? undefined : riddle;
};

/** What the player is told after a defeat by such a foe. */
export function lostTo(): string {
  const riddle = unsolved();
  return riddle ? getLanguage(riddle.lost, riddle.leader.name) : '';
}

/** Advice against such a foe: another line-up instead of growth. */
export function answerStep(): GrowthStep | undefined {
  const riddle = unsolved();
  return (
    riddle && {
      says: getLanguage(riddle.advice),
      pic: '2_json.btn5',
      gain: 0,
      use: riddle.how,
      way: `1,${UI_ID_FORMATION},0`,
    }
  );
}

/** Whether the next foe is beaten sooner by somebody else in a hero's place, though that one may be stronger. */
export function isWantedInPlaceOf(hero: HeroVo, before: HeroVo | undefined): boolean {
  const wants = unsolved()?.wants;
  return !!wants?.(hero) && !(before && wants(before));
}

/** Whether a newcomer takes the place of somebody whom the next foe is beaten with. */
export function isMissedAfter(hero: HeroVo, before: HeroVo): boolean {
  const wants = nextRiddle()?.wants;
  return !!wants?.(before) && !wants(hero);
}
