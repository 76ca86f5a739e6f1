/*
 * Joins the equipment rows with a map of pictures; both walk the same stages, grades, molds and
 * slots, so the `pic` of each row finds its entry.
 */
import type { Table } from '../data/tables';
import { allEquip, gradesOf, moldsOf, pictureOf, slots, stages } from './equipList';

const pictures = stages.flatMap((stage) =>
  gradesOf(stage).flatMap((quality) =>
    moldsOf(quality).flatMap((mold) => slots.map((slot) => pictureOf(quality, stage, mold, slot))),
  ),
);

/**
 * Picture names become keys here, so they must differ. Each holds mold, slot, stage and grade,
 * which gives 300 entries for 300 pieces.
 */
export default {
  table: 'equip',
  part: 2,
  rows: allEquip(),
  pictures: Object.fromEntries(pictures.map(({ name, look }) => [name, look])),
} satisfies Table;
