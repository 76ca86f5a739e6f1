/*
 * Pairs a skin fragment with the function that fills it, so panels that include the fragment can
 * share one drawing routine. The names in the bundle must match the Head interface, through which
 * showMatchHead reaches them.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import type { Image } from '../../engine/image';
import { image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { bundle } from '../../engine/skin';
import { type CountryFightVo, CountryWarData, isSame } from './CountryWarData';

// The head of a match, above its duels and damage: which countries meet, who was the best, and who has won.

export const matchHead = () =>
  bundle(
    image({ source: '248_json.field', centerX: 0, y: 44, touchEnabled: false }),
    label('country0', { look: 'onPaper', x: 24, y: 184, width: 190, fit: true }),
    label('country1', { look: 'onPaper', right: 24, y: 184, width: 190, align: 'right', fit: true }),
    label('mvp', { look: 'noteOnPaper', x: 212, y: 187, width: 160, align: 'center', fit: true }),
    image('icon0', { source: '248_json.win', x: 150, y: 60, touchEnabled: false }),
    image('icon1', { source: '248_json.win', right: 150, y: 60, touchEnabled: false }),
  );

interface Head {
  country0: Label;
  country1: Label;
  mvp: Label;
  icon0: Image;
  icon1: Image;
}

export function showMatchHead(head: Head, match: CountryFightVo | undefined, isDecided: boolean): void {
  const war = CountryWarData.instance;
  // The best player is named only once the match is decided. Before that, or if the player is not
  // found, the line says that there is none yet; without a match it is blank.
  const best = isDecided && match?.mvpPid !== undefined ? war.getRole(match.mvpPid) : undefined;
  head.mvp.text = match ? getLanguage(1006527 /* 最佳 {0} */, best?.name ?? getLanguage(1006509 /* 暂无 */)) : '';
  const sides = [
    [head.country0, head.icon0, match?.atkCountryId],
    [head.country1, head.icon1, match?.defCountryId],
  ] as const;
  // The attacker is on the left and the defender on the right. A side without an id or a known
  // country loses its name, and its win mark stays hidden whatever the winner's id is.
  for (const [name, icon, id] of sides) {
    const country = id === undefined ? undefined : war.getCountryById(id);
    name.text = country && getLanguage(1006504 /* {0}服 {1} */, country.id, country.name);
    icon.visible = isDecided && !!country && isSame(id, match?.winCountryId);
  }
}
