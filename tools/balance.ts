import { games } from './balance/chance';
import { duel, KINDS } from './balance/duels';
import { type Evening, free, paying, usual, walks } from './balance/walks';

// Plays the game for players who pay nothing and for others who pay. Prints what is usual on each day, and what each
// mode brings in gold. For each way to grow, it prints its share of the power and what it adds in a day.
// Then it prints how often players win by their strength, and what games of chance cost and bring.

const players = walks(free);
const [poor, rich] = [players, walks(paying)].map(usual);
const cell = (value: number | string = '', width = 8): string =>
  (typeof value === 'number' ? String(Math.round(value * 10) / 10) : value).padStart(width);
const whole = (value?: number): number | undefined => value && Math.round(value);

console.log('day   free: stage  level      power   needed  felt   new heroes unused   paying: stage  level      power');
for (let day = 0; day < Math.max(poor.length, rich.length); day++) {
  const [a, b] = [poor[day], rich[day]];
  const reached = ({ stage, level, power }: Partial<Evening> = {}) =>
    cell(whole(stage), 13) + cell(whole(level), 7) + cell(whole(power), 11);
  console.log(
    `${cell(day + 1, 3)} ${reached(a)} ${cell(whole(a?.needed))} ${cell(a?.felt, 5)} ${cell(a?.news, 5)} ${cell(a?.fielded, 6)} ${cell(a?.unused, 6)} ${reached(b)}`,
  );
}

const days = [1, 3, 7, 14, 30, 45];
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
table('% more a day', ({ grown }, name) => (100 * (grown[name] ?? 0)).toFixed(2), Object.keys(rich.at(-1)!.grown));

const RATIOS = [0.7, 0.8, 0.9, 1, 1.1];
console.log(`\npower ÷ needed   ${RATIOS.map((ratio) => cell(ratio, 12)).join('')}`);
for (const kind of KINDS) {
  const cells = RATIOS.map((ratio) => {
    const { wins, seconds } = duel(players, kind, ratio);
    return cell(`${Math.round(wins * 100)} % ${Math.round(seconds)} s`, 12);
  });
  console.log(kind.padEnd(17) + cells.join(''));
}

console.log(
  `\ngames of chance   ${['price', 'worth', 'of it gold', 'free a day'].map((word) => cell(word, 12)).join('')}`,
);
for (const { name, price, worth, gold, free } of games) {
  console.log(name.padEnd(18) + [price, worth, gold, free].map((value) => cell(value, 12)).join(''));
}
