/*
 * Makes `RecordCommand` answer events on the `CORE` channel by registering its controller as a
 * feature.
 */
import { CORE } from '../../core/constants';
import { feature } from '../../core/feature';
import { controller } from '../../core/mvc/events';
import { RecordCommand } from './RecordPanel';

export const eventLog = feature({
  controllers: [controller(CORE, RecordCommand)],
});
