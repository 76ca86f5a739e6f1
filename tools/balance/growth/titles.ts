import { titleGains, wonBefore } from '../../../server/activity/targets/titles';
import { Functions } from '../../../src/config/functions';
import type { Growth } from '../parts';

/** The title that the campaign has brought is worn. */
export default { fun: Functions.titles, lineUp: ({ stage }) => titleGains(wonBefore(stage)) } satisfies Growth;
