import { signButton } from '../../core/ui/SignButton';
import { plaque, redDot, veil } from '../../core/ui/style';
import { bundle, part } from '../../engine/skin';
import { HdAddTimeRender } from '../HdAddTimeRender';

/**
 * The upper part of a window where players rob each other: a button for the rules, one for the log (with the picture
 * `log`), the level, the way to the next level, and a bonus period.
 */
export const raidHead = (log: string) =>
  bundle(
    signButton('ruleBtn', { up: 'kit_json.help', textId: 1002202 /* 规则 */, x: 8, y: 106, width: 66 }),
    signButton('recordBtn', { up: log, textId: 1002203 /* 战报 */, x: 76, y: 106, width: 66 }, redDot()),
    plaque('lb', { x: 200, y: 104, width: 240 }),
    veil('lb1', { y: 152, width: 360 }),
    veil('addLb', { ground: 'addGround', y: 188, width: 460 }),
    part(HdAddTimeRender)('renrder', { x: 524, y: 100, visible: false }),
  );
