import { centsText } from '@/core/figures/money'

/** 990 → "9.90", 1000 → "10". */
export const formatFenPrice = (fen: number): string => fen % 100 ? centsText(fen) : String(fen / 100)
