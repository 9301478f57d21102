import { priceYuan } from '@/core/figures/money'

/** 990 → "9.90", 1000 → "10". */
export const formatFenPrice = (fen: number): string => priceYuan(fen)
