import { free, paying, walk } from './balance/walks';

// Walks a player who pays nothing and one who pays through the campaign, and prints what they reach day by day.

const [poor, rich] = [free, paying].map((habits) => walk(habits));
console.log('day   free: stage  level      power   needed   paying: stage  level      power');
for (let day = 0; day < Math.max(poor.length, rich.length); day++) {
  const [a, b] = [poor[day], rich[day]];
  const cell = (value: number | undefined, width: number) => String(value ?? '').padStart(width);
  console.log(
    `${cell(day + 1, 3)} ${cell(a?.stage, 13)} ${cell(a?.level, 6)} ${cell(a?.power, 10)} ${cell(a?.needed, 8)} ${cell(b?.stage, 15)} ${cell(b?.level, 6)} ${cell(b?.power, 10)}`,
  );
}
