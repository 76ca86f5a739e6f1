import { UI_ID_EQUIP, UI_ID_ROLE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { beastName } from '../../growth/beasts/beastArt';
import { EquipData } from '../equip/EquipData';
import { EquipOnAllEvent } from '../equip/EquipEvents';
import { RoleData } from '../RoleData';
import { piecesOf } from '../strength';
import { type TeamStep, TeamUpEvent } from './HeroEvents';
import { TeamUpPanel } from './TeamUpPanel';

/** Who gets the materials that only one can get: a hero the stones for stars, and a beast what beasts grow by. */
interface Gifts {
  favourite?: number;
  beast?: number;
  /** With true, only the beast grows. */
  isAlone?: boolean;
}

/** Raises the whole line-up as far as the player can pay, and shows what has grown. */
export function raise(gifts: Gifts = {}): void {
  // The heroes are read before better pieces go on, so that the shown gain includes them.
  const before = RoleData.instance.onRearHeroList.map(({ id, level, fighting }) => ({ id, level, fighting }));
  const { enough } = RoleData.instance;
  if (!gifts.isAlone) wearBetter();
  MvcEventDispatcher.dispatch(
    UI_ID_ROLE,
    new TeamUpEvent({
      ...gifts,
      celebrate: (_, steps, woken) => TeamUpPanel.instance.show(before, steps, woken, enough, receivers(gifts, steps)),
    }),
  );
}

/** Texts about who got the materials that only one can get. */
function receivers({ favourite = 0, beast }: Gifts, steps: Record<TeamStep, number>): string[] {
  const hero = RoleData.instance.getHero(favourite);
  const gift = steps.stars ? 1016502 /* 升星石给了{0} */ : 1016802 /* 培养丹给了{0} */; /* 培养丹给了{0} */
  return [
    ...(hero ? [getLanguage(gift, hero.name)] : []),
    ...(beast && steps.beasts ? [getLanguage(1016503 /* 圣灵喂给了{0} */, beastName(beast))] : []),
  ];
}

/** Puts on better pieces from the bag. They inherit the growth of those that they replace. */
function wearBetter(): void {
  const taken = new Set<number>();
  for (const { id: hid } of RoleData.instance.onRearHeroList) {
    // The server fills empty slots itself.
    const worn = piecesOf(hid).map(({ type }) => type);
    const better = EquipData.instance.getBetterEquips(hid);
    const equipts = better.filter((id) => worn.includes(EquipData.instance.getEquip(id)!.type));
    // If two heroes want the same piece, the first one gets it.
    if (!equipts.length || equipts.some((piece) => taken.has(piece))) continue;
    for (const piece of equipts) taken.add(piece);
    MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent({ equipts, hid }));
  }
}
