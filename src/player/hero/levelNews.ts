import { Functions } from '../../config/functions';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { AvancedConsumeDefinition, StarConsumeDefinition } from './tables';

/** Something that a level of the player opens. */
interface Opening {
  level: number;
  says: string;
}

const BY_LEVEL = '1_';
/** Players hear of the next opening if it is at most this many levels away. */
const LEVELS_AHEAD = 10;

function openings(): Opening[] {
  const steps = <R extends { level: number; lord_level: number }>(fun: number, rows: readonly R[], text: number) =>
    isOpen(fun) ? rows.map(({ level, lord_level }) => ({ level: lord_level, says: getLanguage(text, level) })) : [];
  const functions = FunDefinition.instance
    .getAll()
    .filter(({ condition }) => condition.startsWith(BY_LEVEL))
    .map(({ condition, name }) => ({ level: Number(condition.slice(BY_LEVEL.length)), says: name }));
  return [
    ...functions,
    ...steps(Functions.breakthrough, AvancedConsumeDefinition.instance.rows, 1009003 /* 英雄可突破到{0… */),
    ...steps(Functions.heroStars, StarConsumeDefinition.instance.rows, 1009004 /* 英雄可升到{0}… */),
  ];
}

/** What the levels after `before`, up to `now`, have brought the player, and what opens next. */
export function newsOfLevel(before: number, now: number): { brings: string; next: string } {
  const all = openings();
  const opened = all.filter(({ level }) => level > before && level <= now).sort((a, b) => b.level - a.level);
  const next = all
    .filter(({ level }) => level > now && level <= now + LEVELS_AHEAD)
    .sort((a, b) => a.level - b.level)[0];
  return {
    brings: [getLanguage(1009002 /* 英雄可升到{0}… */, now), ...opened.slice(0, 1).map(({ says }) => says)].join('  '),
    next: next ? getLanguage(1009005 /* {0}级：{1} */, next.level, next.says) : '',
  };
}
