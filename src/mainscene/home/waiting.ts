/*
 * Goes through the features and stops at the first sign: a building counts with any truthy note,
 * an icon only if its sign is exactly 1. Closed gates are skipped before a sign is asked for.
 */
import { features, gateOf, isOpen } from '../../core/feature';
import type { BuildingId } from '../../core/ui/places';
import { guard } from '../../engine/report';
import { buildings } from './buildings';

const IN_CITY = '2.';

/** Whether a building or an icon of the city has a sign. */
export const callsFromCity = (): boolean =>
  features().some(
    ({ buildings: houses = {}, topIcons = {} }) =>
      Object.entries(houses).some(
        ([id, { note }]) => isOpen(buildings[id as BuildingId].gate) && guard(id, () => note?.()),
      ) ||
      Object.entries(topIcons).some(
        ([id, icon]) => id.startsWith(IN_CITY) && isOpen(gateOf(icon)) && guard(id, () => icon?.sign()) === 1,
      ),
  );
