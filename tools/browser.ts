import { exec } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { promisify } from 'node:util';
import { type Browser, chromium } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome.exe'];

/** Starts a Chromium that draws without a screen and without a graphics card. */
export async function startBrowser(): Promise<Browser> {
  return chromium.launch({
    executablePath: await getBrowser(),
    args: [
      '--no-sandbox',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--autoplay-policy=no-user-gesture-required',
    ],
  });
}

/** The path of the browser. Installs one if the machine has none. */
export const getBrowser = async (): Promise<string> => findBrowser() ?? (await installBrowser());

/** The browser that CHROMIUM names, one on the PATH, or one that was downloaded before. */
const findBrowser = (): string | undefined =>
  [process.env.CHROMIUM ?? '', ...onPath(names), chromium.executablePath()].find(existsSync);

/** Where programs with these names can be. */
const onPath = (names: string[]): string[] =>
  (process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)));

/** Whether this machine can run WebKit without a screen. Installs it if the package manager has it. */
export async function hasWebKit(): Promise<boolean> {
  const isThere = () => ['WebKitWebDriver', 'xvfb-run'].every((name) => onPath([name]).some(existsSync));
  if (isThere() || !isDebian) return isThere();
  console.log('Installing WebKit ...');
  await promisify(exec)(`${install} webkit2gtk-driver xvfb xauth`).catch(() => {});
  return isThere();
}

const isDebian = existsSync('/etc/debian_version') && process.getuid?.() === 0;
const install = 'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends';

async function installBrowser(): Promise<string> {
  console.log('Installing Chromium ...');
  const command = isDebian ? `${install} chromium` : 'npx playwright-core install --with-deps chromium';
  try {
    await promisify(exec)(command);
  } catch (error) {
    throw new Error(
      `No Chromium: put one on the PATH or name it in CHROMIUM.\n${(error as { stderr: Buffer }).stderr}`,
    );
  }
  return findBrowser()!;
}
