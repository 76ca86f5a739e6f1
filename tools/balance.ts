import { duel, KINDS } from './balance/duels';
import { type Evening, free, paying, walk } from './balance/walks';

// Walks a player who pays nothing and one who pays through the game, and prints what they reach day by day, what each
// mode brings in gold, and how much of their power each way to grow is. Then, how often the first of them wins by the
// strength that is asked for.

const [poor, rich] = [free, paying].map((habits) => walk(habits));
const cell = (value: number | string = '', width = 8): string => String(value).padStart(width);

console.log('day   free: stage  level      power   needed  felt   new unused   paying: stage  level      power');
for (let day = 0; day < Math.max(poor.length, rich.length); day++) {
  const [a, b] = [poor[day], rich[day]];
  console.log(
    `${cell(day + 1, 3)} ${cell(a?.stage, 13)} ${cell(a?.level, 6)} ${cell(a?.power, 10)} ${cell(a?.needed)} ${cell(a?.felt.length, 5)} ${cell(a?.news, 5)} ${cell(a?.unused.toFixed(1), 6)} ${cell(b?.stage, 15)} ${cell(b?.level, 6)} ${cell(b?.power, 10)}`,
  );
}

const days = [1, 3, 7, 14, 30, 60];
const columns = [poor, rich].flatMap((evenings) => days.map((day) => evenings[day - 1]));
function table(title: string, say: (evening: Evening, name: string) => string, names: string[]): void {
  console.log(`\n${title.padEnd(16)}${[...days, ...days].map((day) => cell(`day ${day}`)).join('')}`);
  for (const name of names) {
    console.log(`${name.padEnd(16)}${columns.map((evening) => cell(evening && say(evening, name))).join('')}`);
  }
}
table(
  'gold a day',
  ({ income }, name) => String(Math.round(income[name] ?? 0)),
  Object.keys(rich.at(-1)!.income).sort(),
);
table('% of power', ({ shares }, name) => (100 * shares[name]).toFixed(1), Object.keys(rich[0].shares));

const RATIOS = [0.7, 0.8, 0.9, 1, 1.1];
console.log(`\npower ÷ needed   ${RATIOS.map((ratio) => cell(ratio, 12)).join('')}`);
for (const kind of KINDS) {
  const cells = RATIOS.map((ratio) => {
    const { wins, seconds } = duel(poor.slice(0, -1), kind, ratio);
    return cell(`${Math.round(wins * 100)} % ${Math.round(seconds)} s`, 12);
  });
  console.log(kind.padEnd(17) + cells.join(''));
}
