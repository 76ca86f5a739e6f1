/** How the next fight of the tower or the gauntlet would end. */
export interface Outlook {
  level: number;
  /** The power that is missing for a victory. */
  missing: number;
  /** Whether the victory would be narrow. */
  isNarrow: boolean;
}
