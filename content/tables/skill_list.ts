/*
 * Builds the skill table: a common attack and a great skill for each person in the roster, then
 * the beasts' rows, which arrive finished.
 */
import type { Table } from '../data/tables';
import { skillIds, waysOf } from './heroes';
import { everybody } from './heroRoster';
import { beastSkillRows } from './monsters';
import { familyOf, greatSkill, plainSkill, type Skill } from './skillWords';

/** Names of common attacks end with one of these, by job. */
const nouns = ['', '斩', '符', '光', '击', '矢'];

const rows: Skill[] = [
  ...everybody.flatMap((person) => {
    const { id, job, quality, skill, aim } = person;
    const [plain, great] = skillIds(id);
    const [act_type, act_range] = waysOf(person);
    // One family serves both skills, so a skill name with 爪 gives claw clips to the common attack
    // too.
    const family = familyOf(aim, skill, act_type, act_range);
    const caster = { quality, family, act_type, act_range };
    return [plainSkill(plain, nouns[job], aim, caster), greatSkill(great, skill, aim, caster)];
  }),
  ...beastSkillRows,
];

export default { table: 'skill_list', part: 2, rows } satisfies Table;
