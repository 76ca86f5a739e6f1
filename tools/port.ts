/** The port that PORT asks for, if it does. What is no port ends the program at once. */
export function wantedPort(): number | undefined {
  const { PORT } = process.env;
  if (!PORT) return undefined;
  if (/^\d+$/.test(PORT) && Number(PORT) < 2 ** 16) return Number(PORT);
  console.error(`PORT has to be a number below 65536, and is "${PORT}".`);
  process.exit(1);
}
