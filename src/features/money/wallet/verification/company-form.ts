/** All fields that the back end takes for a company and its account. */
export const emptyCompanyForm = {
  business_license_url: '',
  business_license_req_log_id: 0,
  company_name: '',
  credit_code: '',
  legal_person: '',
  id_card: '',
  id_card_national_url: '',
  id_card_portrait_url: '',
  id_card_req_log_id: 0,
  id_card_name: '',
  /** 1 the company's own account, read from its permit; 2 the legal person's account, typed in */
  is_corporate_account: 1,
  account_opening_permit_url: '',
  account_opening_permit_req_log_id: 0,
  account: '',
  bank_branch: '',
  bank_name: '',
}
export type CorporateAccountForm = typeof emptyCompanyForm

/** The fields that are cleared together with their photo. */
export const emptyLicence = { business_license_url: '', business_license_req_log_id: 0, company_name: '', credit_code: '', legal_person: '' }
export const emptyBank = { account_opening_permit_url: '', account_opening_permit_req_log_id: 0, account: '', bank_branch: '', bank_name: '' }

/** The company and the legal person that the permit names. */
export interface PermitHolder { company_name: string, legal_person: string }

const differ = (one: string, other: string) => !!one && !!other && one !== other

export const ID_MISMATCH = '法人身份证信息与营业执照信息不匹配'
export const PERMIT_MISMATCH = '开户许可证信息与营业执照信息不匹配'

/** The errors by the field where they are shown; empty texts when there is none. */
export function companyErrors(form: CorporateAccountForm, holder: PermitHolder) {
  const isPublic = form.is_corporate_account === 1
  const idCard = differ(form.id_card_name, form.legal_person)
    ? ID_MISMATCH
    : !form.id_card_portrait_url ? '请完善身份证人像页' : form.id_card_national_url ? '' : '请完善身份证国徽页'
  const permit = differ(holder.company_name, form.company_name) || differ(holder.legal_person, form.legal_person)
    ? PERMIT_MISMATCH
    : form.account_opening_permit_url ? '' : '请完善开户许可证/基本存款账户信息'
  return {
    licence: form.business_license_url ? '' : '请完善企业营业执照',
    idCard,
    permit: isPublic ? permit : '',
    account: isPublic || form.account.length >= 16 ? '' : form.account ? '银行账户填写错误' : '请完善银行账户',
    bank_name: isPublic || form.bank_name ? '' : '请完善开户银行名称',
    bank_branch: isPublic || form.bank_branch ? '' : '请完善开户行支行',
  }
}
export type CompanyError = keyof ReturnType<typeof companyErrors>
