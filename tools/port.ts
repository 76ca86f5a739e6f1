/** The port that PORT names, if it is set. Ends the program if that isn't a port. */
export function wantedPort(): number | undefined {
  const { PORT } = process.env;
  if (!PORT) return undefined;
  if (/^\d+$/.test(PORT) && Number(PORT) < 2 ** 16) return Number(PORT);
  console.error(`PORT has to be a number below 65536, and is "${PORT}".`);
  process.exit(1);
}
