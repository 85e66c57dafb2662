/** The regions that have a flag among the emoji. */
const regions =
  /^(?:A[C-GILMOQ-UWXZ]|B[ABD-JL-OQ-TVWYZ]|C[ACDF-IK-RU-Z]|D[EGJKMOZ]|E[ACEGHR-U]|F[I-KMOR]|G[ABD-IL-NP-UWY]|H[KMNRTU]|I[C-EL-OQ-T]|J[EMOP]|K[EG-IMNPRWYZ]|L[A-CIKR-VY]|M[AC-HK-Z]|N[ACE-GILOPRUZ]|OM|P[AE-HK-NR-TWY]|QA|R[EOSUW]|S[A-EG-OR-TVX-Z]|T[ACDF-HJ-ORTVWZ]|U[AGMNSYZ]|V[ACEGINU]|W[FS]|XK|Y[ET]|Z[AMW])$/;

const offset = 0x1f1e6 - 'A'.charCodeAt(0);

/** The flag of a country that is given by its two letters. */
export function getEmojiFlag(countryCode: string): string | undefined {
  const code = countryCode.trim().toUpperCase();
  return regions.test(code)
    ? String.fromCodePoint(offset + code.charCodeAt(0), offset + code.charCodeAt(1))
    : undefined;
}
