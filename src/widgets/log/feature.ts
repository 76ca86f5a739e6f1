import { feature } from '../../core/feature';
import { RecordEvent } from './RecordEvents';
import { RecordCommand, RecordPanel } from './RecordPanel';

export const eventLog = feature({
  core: [[RecordEvent, RecordCommand]],
  backPanels: { RecordPanel: () => RecordPanel.instance },
});
