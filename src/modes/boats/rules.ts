/** What a boat does: nobody knows of it any more, it sails, burns, or has come home. */
export const Boats = { gone: 0, sails: 1, burns: 2, home: 3 } as const;
