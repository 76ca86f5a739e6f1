import {
  endsToday,
  eventName,
  firstTab,
  newsToday,
  noteOf,
  offered,
  signOfWindow,
} from '../../activity/hub/OfferedData';
import { getLanguage } from '../../core/text/LanguageManager';
import type { TopIcon } from '../../core/ui/places';
import { visit } from '../visit';

/** Stands for no tab: the window begins with its first one. */
const ANY = -1;

/** Tells of a game that is on for the last day. */
const lastCall = (window: string): string => (offered(window).some(endsToday) ? getLanguage(1013619 /* 尾声 */) : '');

/** An icon that leads to a window of events while one is on, and says which game is free today. */
export const eventIcon = (window: string, gate?: number): TopIcon => ({
  sign: () => signOfWindow(window),
  way: () => visit(`1,${window},${firstTab(window)?.idx ?? ANY}`),
  left: () => lastCall(window),
  news() {
    const tab = newsToday(window);
    return tab && noteOf(tab) ? getLanguage(1015800 /* 今天免费玩：{0… */, eventName(tab)) : '';
  },
  gate,
});

/** The icon of a window of games: says that there is something new to play, and leads there, until it was seen today. */
export const gameIcon = (window: string, gate: number): TopIcon => ({
  ...eventIcon(window, gate),
  way: () => visit(`1,${window},${(newsToday(window) ?? firstTab(window))?.idx ?? ANY}`),
  left: () => (newsToday(window) ? getLanguage(1013617 /* 新 */) : lastCall(window)),
});
