package %package%.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

/** WeChat sends its answers to a class with this name, in the app's own package. */
public class WXEntryActivity extends WechatResponseActivity {}
