/*
 * Turns the end times that an event brings into the list in HdAddData; each event replaces the
 * whole list.
 */
import { command } from '../../core/mvc/command';
import { HdAddData } from './HdAddData';
import { HdAddEvent } from './HdAddEvents';
import { HdAddDefinition } from './tables';

export const HdAddCommand = command(HdAddEvent, ({ data }) => {
  // Kinds without an end, or with the end 0, drop out here.
  const kinds = [1, 2, 3, 4, 5, 6, 7].filter((kind) => data[kind]);
  HdAddData.instance.addList = kinds.map((kind) =>
    Object.assign(HdAddDefinition.instance.getVo(kind), { endTime: Number(data[kind]) }),
  );
});
