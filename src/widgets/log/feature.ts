import { feature } from '../../core/feature';
import { RecordEvent } from './RecordEvents';
import { RecordCommand } from './RecordPanel';

export const eventLog = feature({
  core: [[RecordEvent, RecordCommand]],
});
