import { endsToday, firstTab, hasNews, newsToday, offered, signOfWindow } from '../../activity/hub/OfferedData';
import { getLanguage } from '../../core/text/LanguageManager';
import type { TopIcon } from '../../core/ui/places';
import { visit } from '../visit';

/** No tab in particular. The window then opens on its first one. */
const ANY = -1;

/** The text on the icon if a game ends today. */
const lastCall = (window: string): string => (offered(window).some(endsToday) ? getLanguage(1013619 /* 尾声 */) : '');

/** An icon that leads to a window of events while there are any. */
export const eventIcon = (window: string, gate?: number): TopIcon => ({
  sign: () => signOfWindow(window),
  way: () => visit(`1,${window},${firstTab(window)?.idx ?? ANY}`),
  left: () => lastCall(window),
  gate,
});

/** An icon that leads to a window of games. It marks a new game until the player has seen it. */
export const gameIcon = (window: string, gate: number): TopIcon => ({
  ...eventIcon(window, gate),
  way: () => visit(`1,${window},${(newsToday(window) ?? firstTab(window))?.idx ?? ANY}`),
  left: () => (hasNews(window) ? getLanguage(1013617 /* 新 */) : lastCall(window)),
});
