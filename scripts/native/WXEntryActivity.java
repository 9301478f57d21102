package %package%.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

/** WeChat hands its answers to a class of this name below the app's own package. */
public class WXEntryActivity extends WechatResponseActivity {}
