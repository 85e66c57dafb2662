/** Groups and texts; a text's key is the path of member names, joined with ".". */
export interface TranslationTable {
  [name: string]: string | TranslationTable;
}
