import { hasPast } from '../server/people/veteran';

/** The account that plays. Says so if it begins anew, as a mistyped name would do the same. */
export function accountOf({ account = 'veteran', new: isNew = false }): string {
  if (isNew) return 'newcomer';
  if (!hasPast(account))
    console.log(`"${account}" is a new player. "veteran" and "day2" to "day50" have played before.`);
  return account;
}
