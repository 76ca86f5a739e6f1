import { FunVo } from '../../config/tables/FunDefinition';
import { assign } from '../../engine/assign';
import { HeroVo } from '../hero/HeroVo';
import { frontGates, LAST_FRONT, reserveGates } from './rules';

/** The two parts of the line-up, with the functions that open their places one after another. */
const front = { size: 6, first: 1, nobody: 0, gates: frontGates };
const reserve = { size: 4, first: LAST_FRONT + 1, nobody: -1, gates: Object.values(reserveGates) };

const byPlace = (a: HeroVo, b: HeroVo): number => a.teamPos - b.teamPos;
const byRank = (a: HeroVo, b: HeroVo): number => b.quality - a.quality || a.heroId - b.heroId || b.level - a.level;

/** Copies of all heroes, sorted into those of the line-up and the others. */
export function lineUpOf(roster: HeroVo[], stage: number) {
  const copies = roster.sort(byRank).map((hero) => assign(new HeroVo(), hero));
  const fighters = copies.filter(({ teamPos }) => teamPos > 0);
  const inFront = fighters.filter(({ teamPos }) => teamPos <= LAST_FRONT);
  inFront.forEach((hero, k) => {
    hero.openLv = openedBy(front.gates, k, stage);
  });
  const behind = fighters.filter(({ teamPos }) => teamPos > LAST_FRONT);
  const onHeroList = [...filled(front, inFront.sort(byPlace), stage), ...filled(reserve, behind, stage)];
  return {
    onHeroList,
    onRearHeroList: fighters.sort(byPlace),
    bagHeroList: copies.filter(({ teamPos }) => teamPos === 0),
    onHeroIds: [...new Set(fighters.map(({ heroId }) => heroId))],
    power: fighters.reduce((sum, { fighting }) => sum + fighting, 0),
  };
}

/** Fills the row up with empty places. Each empty place takes the first free number. */
function filled({ size, first, nobody, gates }: typeof front, heroes: HeroVo[], stage: number): HeroVo[] {
  const row = [...heroes];
  while (row.length < size) {
    let teamPos = first;
    while (row.some((hero) => hero.teamPos === teamPos)) teamPos++;
    row.push(assign(new HeroVo(), { id: nobody, teamPos, openLv: openedBy(gates, row.length, stage) }));
  }
  return row;
}

/** The stage that opens a place, or 0 if the place is open. */
function openedBy(gates: number[], index: number, stage: number): number {
  const opens = FunVo.getFunValue(gates[Math.min(index, gates.length - 1)]);
  return opens >= stage ? opens : 0;
}
