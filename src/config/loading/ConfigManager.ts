import { getConfig } from '../../core/startup/config';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';

/** Colours by grade, from 3. */
const colors = [0x72df36, 0x5cbcff, 0xf773ff, 0xff3939, 0xffcc00, 0xffcc00];

/** The columns of a hero's table that say how the hero fights. */
interface Fighter {
  act_type: number;
  act_range: number;
  getJob(): number;
}

/** Reads the runtime configuration for the present channel, and gives grades their names and colours. */
export class ConfigManager {
  static get instance(): ConfigManager {
    return single(ConfigManager);
  }

  getConfig(key: string): any {
    if (key === 'mainServer') return getConfig(`mainServer${edition()}`) ?? getConfig(key);
    if (key === 'tw_client' && Main.VERSION(Main.PF_TOM) && globalThis.isH5) return 2;
    return getConfig(key);
  }

  getColor(quality: number): number {
    return colors[quality - 3] ?? 0xffffff;
  }
  getColor1(quality: number): string {
    return `#${this.getColor(quality).toString(16).padStart(6, '0')}`;
  }
  /** The grade's name in its colour, as markup. On paper, callers pass a darker colour. */
  getColorXMLWord(quality: number, color = this.getColor1(quality)): string {
    return `<font color='${color}'>${getLanguage(1000140 /* 普通… */ + quality)}</font>`;
  }

  /** "猛将、物理、近战" */
  getHeroJobTypeRange(hero: Fighter): string {
    // “等级：…” “统帅…” “法术…”
    return [1001137 + hero.getJob(), 1001140 + hero.act_type, 1001142 + hero.act_range]
      .map((id) => getLanguage(id))
      .join('、');
  }
}

/** The ending of "mainServer" in the configuration, where this edition has a login service of its own. */
function edition(): string {
  if (Main.is_ELO && globalThis.isH5) return '_elo';
  if (globalThis.NAKpf === 'M') return '_nakM';
  if (globalThis.NAKpf === 'G') return '_nakG';
  if (Main.is_nak && !globalThis.isH5) return globalThis.isTOMTest ? '_nakTest' : '_nak';
  if (Main.VERSION(Main.PF_OKA1, Main.PF_OKA4)) {
    return [1203, 1207].includes(Number(Main.loginVars.pkg)) ? '_okaApp' : '_oka';
  }
  if (Main.VERSION(Main.PF_OKA6)) return '_oka6';
  return Main.isSolt ? '_solt' : '';
}
