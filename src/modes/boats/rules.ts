/** States of a boat. A boat that is `gone` no longer exists. */
export const Boats = { gone: 0, sails: 1, burns: 2, home: 3 } as const;
