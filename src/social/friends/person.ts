import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { card } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import type { Image } from '../../engine/image';
import { image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { bundle } from '../../engine/skin';
import { DAY, HOUR, MINUTE } from '../../engine/units';
import { SingleRoleData } from '../../modes/profiles/SingleRoleData';
import { type RoleHead1, roleHead } from '../../widgets/heroes/RoleHead1';
import { vipBadge } from '../../widgets/vipBadge';
import type { FriendVo } from './FriendData';

/** Size of a row about a player. */
export const PERSON = { width: 584, height: 104 };

/** The left part of a row: portrait, name, power and VIP level. */
export const person = () =>
  bundle(
    card({}),
    roleHead('head', { x: 6, y: 6, scaleX: 0.92, scaleY: 0.92 }),
    label('nameLb', { look: 'onPaper', size: 20, x: 114, y: 12, width: 116, height: 30, fit: true }),
    label('power', { look: 'noteOnPaper', x: 114, y: 41, width: 182, fit: true }),
    image('vip', { y: 2, touchEnabled: false }),
  );
interface PersonParts {
  head: RoleHead1;
  nameLb: Label;
  power: Label;
  vip: Image;
}

export function showPerson({ head, nameLb, power, vip }: PersonParts, person: FriendVo): void {
  head.sex = SingleRoleData.instance.getsingle(person.pid).pictureId;
  head.lv = person.level;
  nameLb.text = person.nickname;
  power.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(person.fightingScore)}`;
  vip.visible = person.vip > 0 && !Main.is_nak;
  vip.source = vipBadge(person.vip);
  // The badge stands directly behind the name.
  vip.x = nameLb.x + Math.min(nameLb.textWidth, nameLb.width) + 4;
}

/** Tells that a friend is online, or how long the friend has been away. */
export function presenceOf({ isOnline, offlineTime }: Pick<FriendVo, 'isOnline' | 'offlineTime'>): string {
  if (isOnline) return getLanguage(1003801 /* 在线 */);
  if (offlineTime < HOUR) return getLanguage(1003802 /* {0}分钟前 */, Math.ceil(offlineTime / MINUTE));
  if (offlineTime < DAY) return getLanguage(1003803 /* {0}小时前 */, Math.ceil(offlineTime / HOUR));
  if (offlineTime < 7 * DAY) return getLanguage(1003804 /* {0}天前 */, Math.ceil(offlineTime / DAY));
  return getLanguage(1003824 /* 7天以上 */);
}
